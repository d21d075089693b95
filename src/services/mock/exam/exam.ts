/*
 * Puts together an exam service that keeps its state in memory. Attempts and the goal live in the
 * closure of one createMockExam call, and the readiness and speaking parts work on the same state.
 * A call waits for the simulated latency, then reads or replaces a section through the attempts
 * store. Grading is left to functions that return a new section.
 */
import type { ExamService } from '../../http/exam/exam';
import { DEFAULT_EXAM_PROFILE, type ExamGoal, type ExamInfo } from '../../http/exam/exam.records';
import type { DraftUpdate, ExamSection } from '../../http/exam/exam-attempt.records';
import { delay, type Latency } from '../delay';
import { createAttempts, sectionOf, view } from './attempts';
import { ITEMS, itemOf } from './data/items';
import { LISTENING_LINES, MAP_LINES } from './data/sections';
import { gradeAnswers, gradeRewrite, gradeWriting } from './grading';
import { createMockExamReadiness } from './readiness';
import { createMockSpeaking } from './speaking';
import { finishedOfKind, homeOf, isDone, resultOf, skillPageOf } from './standing';
import { mockWeekPlan } from './week-plan';

const EXAMS: ExamInfo[] = [{ id: 'ielts', name: 'IELTS', variants: ['academic'] }];

/**
 * The time is a running total and not an addition, so the larger value wins: 9 and then 4 stays 9.
 * Without savedAt the update counts for time alone and the draft is left as it was. Otherwise
 * fields are merged one level deep: new answers replace the old set as a whole, and fields not
 * sent are kept.
 */
function withDraft(section: ExamSection, { activeS = 0, savedAt, flagged, ...work }: DraftUpdate): ExamSection {
  const draft = savedAt
    ? { ...section.draft, ...work, ...(flagged && { flagged: [...flagged] }), savedAt }
    : section.draft;
  return { ...section, activeS: Math.max(section.activeS, activeS), draft };
}

function withChoice(section: ExamSection, group: string, pick: string): ExamSection {
  if (section.skill === 'speaking') {
    // For speaking, the choice also narrows the questions of the part to the one picked.
    const parts = section.parts.map((part) =>
      part.id === group && part.choice
        ? {
            ...part,
            choice: { ...part.choice, chosen: pick },
            questions: part.questions.filter(({ id }) => id === pick),
          }
        : part,
    );
    return { ...section, parts };
  }
  // Other sections, and writing without choices, come back unchanged.
  if (section.skill !== 'writing' || !section.choices) return section;
  const choices = section.choices.map((choice) => (choice.group === group ? { ...choice, chosen: pick } : choice));
  return { ...section, choices };
}

type Options = Latency & {
  exams?: ExamInfo[];
  /** Drafts outlive the samples: an attempt that repeated the id of an earlier start would inherit its drafts. */
  idPrefix?: string;
};

export function createMockExam({
  latencyMs = 200,
  exams = EXAMS,
  idPrefix = `att-${Date.now().toString(36)}`,
}: Options = {}): ExamService {
  const attempts = createAttempts(idPrefix);
  let goal: ExamGoal | null = null;
  // Only the first exam counts here; an empty list of exams gives no variants.
  const variants = () => exams[0]?.variants ?? [];
  const mocks = () => finishedOfKind(attempts, 'mock');

  // Readiness gets functions and not values, because the goal and the mocks change after the
  // service was made.
  return {
    ...createMockExamReadiness({ latencyMs, goal: () => goal, mocks, variants }),
    ...createMockSpeaking(attempts, latencyMs),

    async list() {
      await delay(latencyMs);
      return exams;
    },
    async profile() {
      await delay(latencyMs);
      return { ...DEFAULT_EXAM_PROFILE, variants: variants().map((id) => ({ id, level: null })) };
    },
    async home() {
      await delay(latencyMs);
      return homeOf(attempts, goal);
    },
    async weekPlan() {
      await delay(latencyMs);
      // The last finished mock counts. The band is null when there is none, or when it ended
      // without an overall band.
      const mockBand = mocks().at(-1)?.result?.overall.band ?? null;
      return mockWeekPlan({ items: ITEMS, goal, isDone: (itemId) => isDone(attempts, itemId), mockBand });
    },
    async saveGoal(_exam, next) {
      await delay(latencyMs);
      goal = next;
      return next;
    },
    async skill(_exam, skill) {
      await delay(latencyMs);
      return skillPageOf(attempts, goal, skill);
    },
    async lesson(_exam, itemId) {
      await delay(latencyMs);
      const { skill, title, minutes, teach } = itemOf(itemId);
      return { itemId, skill, title, minutes, teach };
    },

    async startAttempt(_exam, itemId, options) {
      await delay(latencyMs);
      const item = itemOf(itemId);
      // Compares with the id of the item found, since the caller may have sent the longer form
      // "mock.r.01".
      const open = attempts.open().find((attempt) => attempt.itemId === item.itemId);
      if (open && !options?.restart) return view(open);
      // Removed before the new start, so that an item has one open attempt and the old id is no
      // longer found.
      if (open) attempts.remove(open.id);
      return view(attempts.start(item));
    },
    async attempt(_exam, id) {
      await delay(latencyMs);
      return view(attempts.get(id));
    },
    async saveDraft(_exam, id, key, draft) {
      await delay(latencyMs);
      // A draft that arrives after the section was handed in is not an error: nothing is stored
      // and the caller learns it from saved.
      const saved = sectionOf(attempts.get(id), key)?.status === 'open';
      if (saved) attempts.changeSection(id, key, (section) => withDraft(section, draft));
      return { saved };
    },
    async saveChoice(_exam, id, key, group, pick) {
      await delay(latencyMs);
      return view(attempts.changeSection(id, key, (section) => withChoice(section, group, pick)));
    },
    async lineAudio(_exam, id, _key, _partId, line) {
      await delay(latencyMs);
      // Uses find, so an unknown attempt doesn't fail here but gets LISTENING_LINES.
      const lines = attempts.find(id)?.itemId === 'l.02' ? MAP_LINES : LISTENING_LINES;
      // The index starts at 0, and one past the end gives null.
      return { audioUrl: null, text: lines[line]?.text ?? null };
    },

    async submitAnswers(_exam, id, key, answers) {
      await delay(latencyMs);
      // The item id goes along because map and diagram answers are kept per item.
      const { itemId } = attempts.get(id);
      return view(attempts.closeSection(id, key, (section) => gradeAnswers(section, itemId, answers)));
    },
    async submitWriting(_exam, id, key, taskId, text) {
      // Grading a text takes three times as long as other calls, which gives the waiting state
      // time to show.
      await delay(3 * latencyMs);
      return view(attempts.closeSection(id, key, (section) => gradeWriting(section, taskId, text)));
    },
    async rewriteWriting(_exam, id, key, taskId, text) {
      await delay(3 * latencyMs);
      // Graded before anything is changed, so a refused rewrite leaves the attempt untouched.
      const rewritten = gradeRewrite(sectionOf(attempts.get(id), key), taskId, text);
      return view(attempts.changeSection(id, key, () => rewritten));
    },
    async finish(_exam, id) {
      await delay(latencyMs);
      const attempt = attempts.get(id);
      // The result is worked out from the attempt as it stood before. It is returned without going
      // through view, and the review that a mock held back can be seen in it.
      return attempts.store({ ...attempt, status: 'finished', result: resultOf(attempt) });
    },
  };
}
