/*
 * Derives the learner's exam standing from attempts: the result of one attempt, the exam home and
 * the page of a single skill. Nothing is stored here, so each call reads the attempts afresh.
 * resultOf turns section scores into band estimates; the home and skill pages read the results
 * found on finished attempts, and fall back on the goal's declared band for a missing overall.
 */
import { EXAM_SKILLS, type ExamSkill } from '../../constants';
import type { BandEstimate, ExamGoal, ExamHome, ExamSkillPage } from '../../http/exam/exam.records';
import type { AttemptResult, ExamAttempt } from '../../http/exam/exam-attempt.records';
import type { Attempts } from './attempts';
import { ITEMS, LESSONS, lessonRef } from './data/items';
import { WEAK } from './data/scores';

/**
 * One shared object that several functions return as it is. Spread it where a field must differ,
 * since a change in place would show up in each estimate that uses it.
 */
const EMPTY: BandEstimate = { band: null, lo: null, hi: null, source: null, samples: 0, capped: false, floored: false };

/**
 * A capped band is a lower bound, so its range runs up to 9: a capped 6 gives 6 to 9, an ordinary
 * 6 gives 5.5 to 6.5.
 */
function measured(band: number, capped: boolean): BandEstimate {
  const range = capped ? { lo: band, hi: 9 } : { lo: band - 0.5, hi: band + 0.5 };
  return { band, ...range, source: 'measured', samples: 20, capped, floored: false };
}

function overallOf(skills: AttemptResult['skills']): BandEstimate {
  // The empty array makes flatMap drop a skill without a band, so a shorter list shows that one is
  // lacking and no overall is given.
  const bands = EXAM_SKILLS.flatMap((skill) => skills[skill]?.band ?? []);
  if (bands.length < EXAM_SKILLS.length) return EMPTY;
  const mean = bands.reduce((sum, band) => sum + band) / bands.length;
  const capped = EXAM_SKILLS.some((skill) => skills[skill]?.capped);
  // Doubling, rounding and halving gives the nearest half band: 5, 5.5, 6 and 6 have a mean of
  // 5.625, which becomes 11.25, then 11, then 5.5. A mean of 5.25 goes up to 5.5.
  return measured(Math.round(mean * 2) / 2, capped);
}

export function resultOf({ sections }: ExamAttempt): AttemptResult {
  const skills: AttemptResult['skills'] = {};
  for (const { skill, score } of sections) {
    // Some kinds of score have no capped field, hence the check with in. A section with no score
    // or a null band gives EMPTY, which in turn leaves the overall empty.
    skills[skill] = score && score.band !== null ? measured(score.band, 'capped' in score && score.capped) : EMPTY;
  }
  const next = LESSONS.find(({ skill }) => skill === 'writing');
  return { overall: overallOf(skills), skills, weak: WEAK, next: next ? lessonRef(next) : null, nextLevel: null };
}

export const isDone = (attempts: Attempts, itemId: string) =>
  attempts.finished().some((attempt) => attempt.itemId === itemId);

export const finishedOfKind = (attempts: Attempts, kind: ExamAttempt['kind']) =>
  attempts.finished().filter((attempt) => attempt.kind === kind);

function bandsOf(attempts: Attempts, goal: ExamGoal | null): ExamHome['bands'] {
  // A finished mock outranks a diagnostic, even one finished later; within a kind the last in the
  // list is taken.
  const result = (finishedOfKind(attempts, 'mock').at(-1) ?? finishedOfKind(attempts, 'diagnostic').at(-1))?.result;
  const declared: BandEstimate =
    typeof goal?.declaredBand === 'number' ? { ...EMPTY, band: goal.declaredBand, source: 'declared' } : EMPTY;
  // Until a result has a listening entry, each finished lesson counts as three samples without
  // giving a band: two lessons show 6 samples and a null band.
  return {
    overall: result?.overall.band ? result.overall : declared,
    listening: result?.skills.listening ?? { ...EMPTY, samples: 3 * finishedOfKind(attempts, 'lesson').length },
    reading: result?.skills.reading ?? EMPTY,
    writing: result?.skills.writing ?? EMPTY,
    speaking: result?.skills.speaking ?? EMPTY,
  };
}

/**
 * Takes the finished attempts to run from oldest to newest, so findLast gives the latest try at
 * the item. Without one, both the id and the band are null.
 */
function lastTry(attempts: Attempts, itemId: string) {
  const last = attempts.finished().findLast((attempt) => attempt.itemId === itemId);
  const lastBand = last?.result?.overall.band ?? null;
  return { lastAttemptId: last?.id ?? null, lastBand, lastBandCapped: false, lastBandFloored: false };
}

/**
 * Null means that no attempt at the item is open, which is not the same as an open one with no
 * section done.
 */
function progressIn(attempts: Attempts, itemId: string) {
  const attempt = attempts.open().find((open) => open.itemId === itemId);
  if (!attempt) return null;
  const sectionsDone = attempt.sections.filter(({ status }) => status === 'done').length;
  return { attemptId: attempt.id, sectionsDone, sectionsTotal: attempt.sections.length };
}

export function homeOf(attempts: Attempts, goal: ExamGoal | null): ExamHome {
  // The first lesson in list order that is not done; once all are done this is undefined and the
  // home shows null.
  const today = LESSONS.find(({ itemId }) => !isDone(attempts, itemId));
  const [open] = attempts.open();
  const diagnostics = ITEMS.filter(({ kind }) => kind === 'diagnostic').map(({ itemId, title, minutes }) => ({
    band: 4,
    itemId,
    title,
    hint: null,
    minutes,
    recommended: true,
    done: isDone(attempts, itemId),
    ...lastTry(attempts, itemId),
    inProgress: progressIn(attempts, itemId),
  }));
  // The first diagnostic also fills the single diagnostic field below; with none in the list, its
  // ids are null and done is false.
  const [check] = diagnostics;

  return {
    goal,
    bands: bandsOf(attempts, goal),
    today: today ? lessonRef(today) : null,
    diagnostic: {
      itemId: check?.itemId ?? null,
      lastAttemptId: check?.lastAttemptId ?? null,
      done: check?.done ?? false,
    },
    diagnostics,
    mocks: ITEMS.filter(({ kind }) => kind === 'mock').map(({ itemId, title, minutes }) => ({
      itemId,
      title,
      bandRange: [3.5, 4],
      minutes,
      ...lastTry(attempts, itemId),
    })),
    weak: WEAK,
    openAttempt: open ? { id: open.id, kind: open.kind, title: open.title } : null,
  };
}

export function skillPageOf(attempts: Attempts, goal: ExamGoal | null, skill: ExamSkill): ExamSkillPage {
  const lessons = LESSONS.filter((item) => item.skill === skill).map((item) =>
    lessonRef(item, isDone(attempts, item.itemId)),
  );
  return { skill, band: bandsOf(attempts, goal)[skill], lessons, weak: WEAK };
}
