/*
 * Feeds raw snake_case payloads to attemptResponse and speakingTakeResponse and checks the
 * camelCase records that come out: defaults filled in, unreadable extras left out, and records
 * that would be misread refused. The helper attempt wraps partial sections in a valid open
 * attempt, read parses that and returns the first section, and refuses turns a failed parse into
 * true. Many cases compare with toStrictEqual, which tells a key holding undefined from a missing
 * one, so they also prove which keys are absent.
 */
import * as v from 'valibot';
import { attemptResponse } from './exam-attempt.records';
import { speakingTakeResponse } from './exam-speaking.records';

/**
 * Each given section is spread last, so a case names what it tests and may override key, status or
 * minutes. With no arguments the sections list is empty, which suits the cases about the result.
 */
const attempt = (...sections: object[]) => ({
  id: 'a1',
  kind: 'mock',
  item_id: 'm1',
  title: 'Mock 1',
  status: 'open',
  sections: sections.map((section) => ({ key: 's1', status: 'open', minutes: 30, ...section })),
  result: null,
});
/**
 * Throws when the attempt can't be parsed, so a case stops there. The value is a union over the
 * four skills and needs a check of skill before fields such as passages can be used.
 */
const read = (section: object) => v.parse(attemptResponse, attempt(section)).sections[0];
const refuses = (schema: v.GenericSchema, raw: unknown) => !v.safeParse(schema, raw).success;

/**
 * What a section gets when it sends just key, status and minutes: null for the deadline and draft,
 * false for the flags, 0 for activeS. Plays and navigation aren't listed because their keys are
 * left out when not sent.
 */
const top = {
  key: 's1',
  status: 'open',
  minutes: 30,
  deadlineAt: null,
  pausable: false,
  activeS: 0,
  draft: null,
  late: false,
};

// Part p1 sends no line_count, so its two lines give 2; p2 sends 7 without lines, so 7 stands and
// lines is null. The unknown ui and the empty image vanish without costing the question or its
// option.
it('reads a listening section with questions, lines, review and the draft kept by the gateway', () => {
  const question = { n: 1, type: 'mcq' };
  const lines = [{ text: 'Hello' }, { voice: 'B', text: 'Hi' }];
  // A cursor sent as null is kept as null, while the unsent flagged and texts leave no key in the
  // draft.
  const section = read({
    skill: 'listening',
    plays: { plays: 2, mode: 'by_hand' },
    draft: { answers: { 1: 'A' }, cursor: null },
    parts: [
      { id: 'p1', questions: [question], lines },
      { id: 'p2', line_count: 7, questions: [{ ...question, ui: 'unheard_of', options: [{ id: 'A', image: '' }] }] },
    ],
    review: [
      { n: 1, correct: true, answer: ['A', 'C'] },
      { n: 2, correct: false, your: 'ten', answer: 12 },
    ],
    score: { raw: 1, total: 2 },
  });

  const plainQuestion = { n: 1, type: 'mcq', stem: '', options: [], wordLimit: null };
  expect(section).toStrictEqual({
    ...top,
    skill: 'listening',
    plays: { plays: 2, mode: 'manual' },
    draft: { answers: { 1: 'A' }, cursor: null, savedAt: null },
    parts: [
      {
        id: 'p1',
        title: null,
        lineCount: 2,
        questions: [plainQuestion],
        lines: [
          { voice: null, text: 'Hello' },
          { voice: 'B', text: 'Hi' },
        ],
      },
      {
        id: 'p2',
        title: null,
        lineCount: 7,
        questions: [{ ...plainQuestion, options: [{ id: 'A', text: '' }] }],
        lines: null,
      },
    ],
    review: [
      { n: 1, correct: true, your: null, answer: 'A, C', explain: null },
      { n: 2, correct: false, your: 'ten', answer: '12', explain: null },
    ],
    score: { raw: 1, total: 2, band: null, lo: null, hi: null, capped: false, floored: false },
  });
});

// Two of the five shapes survive. The first rect loses its unknown role but stays; the second
// fails on its empty text, the road has one point where two are needed, and cloud is no known
// kind. Label B fails because its x is a word.
it('keeps a figure with the shapes that can be read, and the passage when none can', () => {
  const figure = {
    kind: 'map',
    size: [100, 50],
    alt: 'A park',
    shapes: [
      { kind: 'rect', x: 1, y: 2, w: 3, h: 4, role: 'castle' },
      { kind: 'rect', x: 1, y: 2, w: 3, h: 4, text: '' },
      { kind: 'road', points: [[0, 0]] },
      { kind: 'cloud', x: 1, y: 1 },
      {
        kind: 'arrow',
        points: [
          [0, 0],
          [5, 5],
        ],
        text: 'N',
      },
    ],
    labels: [
      { id: 'A', x: 1, y: 1 },
      { id: 'B', x: 'left', y: 1 },
    ],
  };
  const passage = { id: 'p1', paragraphs: [], questions: [] };
  // Shapes and labels are read entry by entry, but an empty title or a width of 0 fails the figure
  // as a whole. The last two passages therefore stay without one.
  const section = read({
    skill: 'reading',
    passages: [
      { ...passage, figure },
      { ...passage, figure: { ...figure, title: '' } },
      { ...passage, figure: { ...figure, size: [0, 50] } },
    ],
  });

  // The skill check narrows the union; for another skill the left side would be false and the
  // comparison would fail.
  expect(section?.skill === 'reading' && section.passages.map((read) => read.figure)).toStrictEqual([
    {
      kind: 'map',
      size: [100, 50],
      alt: 'A park',
      shapes: [
        { kind: 'rect', x: 1, y: 2, w: 3, h: 4 },
        {
          kind: 'arrow',
          points: [
            [0, 0],
            [5, 5],
          ],
          text: 'N',
        },
      ],
      labels: [{ id: 'A', x: 1, y: 1 }],
    },
    undefined,
    undefined,
  ]);
});

it('reads a writing section, its choices and its pictures only when there are any', () => {
  const task = { id: 't1', kind: 'letter', prompt: 'Write' };
  const plainTask = { ...task, minWords: null, weight: 1, text: null, chart: null };
  const section = (raw: object) => read({ skill: 'writing', choices: [], tasks: [{ ...task, ...raw }] });

  // The unknown ui and tone, the empty tokens and the empty choices all leave no key. The empty
  // image takes its alt text with it.
  expect(section({ ui: 'text', tokens: [], tone: 'rude', image: '', image_alt: 'x' })).toStrictEqual({
    ...top,
    skill: 'writing',
    tasks: [plainTask],
    score: null,
  });
  // The zero in min_units is kept, because it is neither missing nor null. A picture without alt
  // text gets imageAlt null.
  expect(section({ ui: 'order', tokens: ['a'], tone: 'formal', image: 'pic', min_units: 0 })).toMatchObject({
    tasks: [{ ...plainTask, ui: 'order', tokens: ['a'], tone: 'formal', image: 'pic', imageAlt: null, minUnits: 0 }],
  });
});

// Each raw object is spread over a score that already has one fix and a comparison. An empty
// errors list still wins over the fixes, and a rewrite with an empty time becomes null and takes
// the comparison with it.
it.each([
  ['its own errors, even when there are none', { errors: [] }, { errors: [] }],
  ['fixes as errors when it has no others', {}, { errors: [{ wrong: 'a', fix: 'b', type: 'other', start: null }] }],
  ['no rewrite that was never made', { rewrite: { at: '', text: 'x' } }, { rewrite: null, compare: null }],
  [
    'a rewrite, compared with the first text',
    { rewrite: { at: '2026-01-01T00:00:00Z', band: 6 } },
    {
      rewrite: { text: '', band: 6, criteria: null, oneThing: null, errors: [] },
      compare: { first: { band: 5, criteria: null }, second: { band: 6, criteria: null }, delta: { task: 1 } },
    },
  ],
])('gives a graded text %s', (_case, raw, expected) => {
  const fixes = [{ wrong: 'a', right: 'b', why: 'c' }];
  const compare = { first: { band: 5 }, second: { band: 6 }, delta: { task: 1 } };
  const section = read({ skill: 'writing', tasks: [], score: { tasks: [{ id: 't1', fixes, compare, ...raw }] } });
  expect(section).toMatchObject({ score: { tasks: [expected] } });
});

// The prompt "text" isn't one of the known ways to put a question, so q1 has no prompt key. Zero
// replays stay visible on q2, maxTurns is the count of questions, and locked: false leaves no key.
it('reads a speaking section', () => {
  const section = read({
    skill: 'speaking',
    parts: [
      {
        id: 'p1',
        locked: false,
        questions: [
          { id: 'q1', prompt: 'text' },
          { id: 'q2', prompt: 'audio', replays_left: 0, talk_s: 60 },
        ],
      },
    ],
    retake: { question_id: 'q1', take_id: 'r1', text: 'Why?' },
  });
  const question = { text: '', bullets: [], prepS: 0, talkS: 0, transcript: null, seconds: 0, generated: false };
  expect(section).toStrictEqual({
    ...top,
    skill: 'speaking',
    parts: [
      {
        id: 'p1',
        mode: 'fixed',
        maxTurns: 2,
        questions: [
          { ...question, id: 'q1' },
          { ...question, id: 'q2', prompt: 'audio', replaysLeft: 0, talkS: 60 },
        ],
      },
    ],
    score: null,
    retake: { questionId: 'q1', takeId: 'r1', text: 'Why?', transcript: null, before: null, after: null },
    modelAnswers: [],
  });
});

// An unknown part mode fails the attempt, unlike an unknown ui, since its default covers missing
// and null but not wrong values.
it('refuses an attempt that it would misread', () => {
  expect(refuses(attemptResponse, attempt({ skill: 'dancing' }))).toBe(true);
  expect(refuses(attemptResponse, attempt({ skill: 'speaking', parts: [{ id: 'p', mode: 'x', questions: [] }] }))).toBe(
    true,
  );
  const result = { overall: {}, weak: [], next: null };
  expect(refuses(attemptResponse, { ...attempt(), result: { ...result, skills: { reading: null } } })).toBe(true);
  // The same result without the null parses, so the null for reading alone caused the refusal
  // above: a skill may be missing but not null.
  expect(v.parse(attemptResponse, { ...attempt(), result: { ...result, skills: {} } }).result).toMatchObject({
    skills: {},
    nextLevel: null,
  });
});

// A null next_question is kept, while a null part_done leaves no key. An empty retake still gets
// both its sides, as null.
it.each([
  [{ next_question: null, part_done: null }, { nextQuestion: null }],
  [
    { part_done: false, retake: {} },
    { partDone: false, retake: { before: null, after: null } },
  ],
  [{ next_question: { id: 'q2', text: 'And?' } }, { nextQuestion: { id: 'q2', text: 'And?', generated: false } }],
])('reads what follows a spoken answer: %j', (raw, expected) => {
  const heard = { transcript: 'yes', seconds: 2 };
  expect(v.parse(speakingTakeResponse, { question_id: 'q1', ...heard, ...raw })).toStrictEqual({
    questionId: 'q1',
    ...heard,
    ...expected,
  });
});
