/*
 * Pins down how checks are scheduled: which due one comes first, how long a snooze lasts and for
 * which language, and how sections are summed up and picked.
 */
import { storage } from '@/core/storage';
import { setTarget } from '@/core/target';
import type { CheckSection } from '@/services/http/path/checks.records';
import { overviewOf } from '../testing/records';
import { doneCount, dueCheck, isSnoozed, nextSection, partsOf, snooze } from './check-schedule';

/**
 * In milliseconds: 3 × 24 × 60 × 60 × 1000.
 */
const THREE_DAYS = 259_200_000;

it('offers the periodic check, then the stage, then a topic, and resumes only the periodic one', () => {
  // All three kinds are due at once, so the order alone decides. The stage has an attempt too, yet
  // must not resume, and topic "a" is passed, so "b" is offered.
  const { checks } = overviewOf({
    checks: {
      periodic: { due: true, attempt_id: 'p' },
      stage: { stage: 's1', state: 'due', attempt_id: 's' },
      topics: [
        { topic: 'a', state: 'passed' },
        { topic: 'b', state: 'due' },
      ],
    },
  });
  const without = (...kinds: string[]) => dueCheck(checks, (kind) => kinds.includes(kind));
  expect(without()).toEqual({ kind: 'periodic', ref: null, resume: true });
  expect(without('periodic')).toEqual({ kind: 'stage', ref: 's1', resume: false });
  expect(without('periodic', 'stage')).toEqual({ kind: 'topic', ref: 'b', resume: false });
  expect(without('periodic', 'stage', 'topic')).toBeNull();
});

it('puts one check off for three days, and none by an entry that is no time', () => {
  // The entry holds the time of the snooze, not its end, and a null `ref` is written as "-".
  snooze('periodic', null, 1000);
  expect(storage.getText('checks.snooze.periodic.-')).toBe('1000');
  // A clock that reads earlier than the snooze still counts as snoozed. The second time is one
  // millisecond before the end, and the third is the end itself, which no longer counts.
  expect([999, 999 + THREE_DAYS, 1000 + THREE_DAYS].map((now) => isSnoozed('periodic', null, now))).toEqual([
    true,
    true,
    false,
  ]);
  // Topic "a" has an entry that can't be read as a time, and "b" has none.
  storage.set('checks.snooze.topic.a', 'soon');
  expect([isSnoozed('topic', 'a', 1000), isSnoozed('topic', 'b', 1000)]).toEqual([false, false]);
});

it('puts a check off in one language only', () => {
  setTarget('yue');
  snooze('stage', 'start');
  expect(isSnoozed('stage', 'start')).toBe(true);
  setTarget('en');
  expect(isSnoozed('stage', 'start')).toBe(false);
});

it('sums the sections up by skill, and finds the next that is not passed over', () => {
  const section = (key: string, skill: string | null, kind: string, questions: number, minutes: number) =>
    ({
      key,
      skill,
      state: key === 'a' ? 'done' : 'todo',
      block: { kind, minutes, questions: Array(questions) },
    }) as CheckSection;
  // Listening gathers "a" and "c": 4 + 3 = 7 minutes. The speaking block counts as one task, and
  // its 2 questions stay out of the sum of 5.
  const attempt = {
    sections: [
      section('a', 'listening', 'listen', 5, 4),
      section('b', null, 'quiz', 3, 2),
      section('c', 'listening', 'speak', 2, 3),
    ],
  };
  expect(partsOf(attempt)).toEqual([
    { skill: 'listening', questions: 5, tasks: 1, minutes: 7 },
    { skill: null, questions: 3, tasks: 0, minutes: 2 },
  ]);
  // Only "a" is done. With "b" and "c" passed over nothing is left, hence null.
  expect([doneCount(attempt), nextSection(attempt)?.key, nextSection(attempt, new Set(['b', 'c']))]).toEqual([
    1,
    'b',
    null,
  ]);
});
