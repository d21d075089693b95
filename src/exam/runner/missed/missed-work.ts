import { ownMember } from '@/core/own-member';
import type { ExamAttempt, ExamSection } from '@/services/http/exam/exam-attempt.records';
import type { ListeningSection, ReadingSection } from '@/services/http/exam/exam-questions.records';
import type { SpeakingSection } from '@/services/http/exam/exam-speaking.records';
import type { WritingSection } from '@/services/http/exam/exam-writing.records';
import { activeWritingTasks, cleanAnswers, differences } from '../../kit/question/attempt-answers';
import { loadDraft, loadSubmitted, type SectionDraft, savedTime } from '../drafts/exam-drafts';
import { hasArrived, keptTake } from '../speaking/unsent-take';

/** What this device holds of a section that the gateway closed without it. */
export type MissedWork = { section: ExamSection } & (
  | { kind: 'answers'; numbers: string[] }
  | { kind: 'texts'; texts: { n: number; text: string }[] }
  | { kind: 'take' }
);

/** What was done later on another device has replaced what this one holds. */
function ownDraft(attemptId: string, { key, draft }: ExamSection): SectionDraft {
  const local = loadDraft(attemptId, key);
  return savedTime(local) >= savedTime(draft) ? local : {};
}

function uncounted(attemptId: string, section: ListeningSection | ReadingSection): string[] {
  const { answers } = ownDraft(attemptId, section);
  if (!answers) return [];
  const given = cleanAnswers(answers);
  // If no reply came to the submission that closed it, the learner may have gone on correcting.
  const submitted = section.late ? null : loadSubmitted(attemptId, section.key);
  if (submitted) return differences(given, submitted);
  // A submission that was answered leaves no draft, so it was the deadline, or another device or tab.
  return differences(given, cleanAnswers(section.draft?.answers ?? {})).filter((n) => given[n]);
}

function missedAnswers(attemptId: string, section: ListeningSection | ReadingSection): MissedWork | null {
  const numbers = uncounted(attemptId, section);
  return numbers.length > 0 ? { section, kind: 'answers', numbers } : null;
}

function missedTexts(attemptId: string, section: WritingSection): MissedWork | null {
  const written = ownDraft(attemptId, section).texts;
  const texts = activeWritingTasks(section).flatMap((task, place) => {
    const text = ownMember(written, task.id)?.trim();
    const isGraded = section.late
      ? [task.text, ownMember(section.draft?.texts, task.id)].some((held) => held?.trim() === text)
      : task.text === null || task.text.trim() === text;
    return text && !isGraded ? [{ n: place + 1, text }] : [];
  });
  return texts.length > 0 ? { section, kind: 'texts', texts } : null;
}

function missedTake(attemptId: string, section: SpeakingSection): MissedWork | null {
  const take = keptTake(attemptId, section.key);
  const asked = section.parts.flatMap(({ questions }) => questions).find(({ id }) => id === take?.before.id);
  return take && asked && !hasArrived(take, asked) ? { section, kind: 'take' } : null;
}

function missedIn(attemptId: string, section: ExamSection): MissedWork | null {
  if (section.status === 'open') return null;
  if (section.skill === 'writing') return missedTexts(attemptId, section);
  return section.skill === 'speaking' ? missedTake(attemptId, section) : missedAnswers(attemptId, section);
}

/** Worked out from the drafts, so it is found again after a restart, until the learner has been told. */
export const missedWorkOf = ({ id, sections }: ExamAttempt) =>
  sections.map((section) => missedIn(id, section)).find(Boolean) ?? null;
