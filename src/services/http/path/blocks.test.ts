/*
 * Tests how blocks are loaded and attempts sent, then the attempt bodies and the record schemas by
 * themselves. The service cases go through `testCalls`, which takes the expected request beside a
 * canned answer and the record or error it should give. The other tests call `attemptBody` and the
 * schemas directly. Shared samples come in pairs, the wire form and the form it reads as.
 */
import * as v from 'valibot';
import type { BlockKind } from '../../constants';
import { testCalls } from '../testing';
import { createHttpBlocks } from './blocks';
import { blockResponse, blockResultResponse } from './blocks.records';
import { attemptBody, type BlockAnswer } from './blocks-attempt.records';

/**
 * The smallest head that passes; a test adds `kind` and that kind's members.
 */
const head = { id: 'b1', unit: 'u1', minutes: 3, grading: 'machine' };
const headRead = { ...head, title: null, skill: null, microSkills: [], layer: null };
const result = { attempt_id: 'a1', score: 1, passed: true, grading: 'machine' };
const resultRead = {
  attemptId: 'a1',
  score: 1,
  passed: true,
  grading: 'machine',
  microSkills: [],
  items: [],
  feedback: null,
  unit: { blocksDone: 0, blocksTotal: 0, done: false },
};

testCalls('blocks', createHttpBlocks, [
  {
    name: 'loads a block',
    // The space, ampersand and slash in the ids must be encoded, so that each id stays one path
    // segment. `extra` is in no schema and must not reach the record.
    call: (blocks) => blocks.get('food & drink', 'b/1'),
    request: { method: 'GET', path: '/v1/path/blocks/food%20%26%20drink/b%2F1' },
    answer: { ...head, kind: 'write', prompt: 'Write', format: 'email', min_words: 10, max_words: 40, extra: 1 },
    record: { ...headRead, kind: 'write', prompt: 'Write', format: 'email', minWords: 10, maxWords: 40 },
  },
  {
    name: 'refuses a kind that it cannot run',
    // The head is valid, so the unknown kind alone causes the refusal.
    call: (blocks) => blocks.get('u1', 'b1'),
    request: { method: 'GET', path: '/v1/path/blocks/u1/b1' },
    answer: { ...head, kind: 'dance' },
    fails: 'bad_response',
  },
  {
    name: 'submits an attempt',
    // 61.5 seconds round up to 62. A link has neither a text nor a session, so its answer goes out
    // as it is, with the seconds added.
    call: (blocks) => blocks.submit('u1', 'b1', 'link', { done: true, score: null }, 61.5),
    request: {
      method: 'POST',
      path: '/v1/path/blocks/u1/b1/attempts',
      body: { done: true, score: null, active_s: 62 },
    },
    answer: result,
    record: resultRead,
  },
]);

describe('attempts', () => {
  const step = { c: '火', level: 1, strokes: 4, mistakes: 0, hints: 0, skipped: false, ms: 900 };
  const typed = { index: 0, code: 'huo', picked: null, final: '火', tries: 1, skipped: false, ms: 900 };

  // The seconds show the rounding and the lower limit: 2.5 gives 3, 2.49 gives 2 and -3 gives 0.
  it.each<[string, BlockKind, BlockAnswer, number, object]>([
    ['a first text', 'write', { text: 'Hi', rewriteOf: null }, 2.5, { text: 'Hi', rewrite_of: null, active_s: 3 }],
    ['a conversation', 'speak', { sessionId: 's1' }, 2.49, { session_id: 's1', active_s: 2 }],
    [
      'written characters',
      'handwrite',
      { chars: [{ ...step, orderErrors: 2 }] },
      -3,
      { chars: [{ ...step, order_errors: 2 }], active_s: 0 },
    ],
    [
      'typed words',
      'typing',
      { items: [{ ...typed, toneOk: null }] },
      1,
      { items: [{ ...typed, tone_ok: null }], active_s: 1 },
    ],
    ['answers by number', 'quiz', { answers: { 1: 'b' } }, 1, { answers: { 1: 'b' }, active_s: 1 }],
  ])('sends %s', (_what, kind, answer, seconds, body) => {
    // Strict equality also fails on a member left as undefined, so an old name such as
    // `orderErrors` can't linger unnoticed.
    expect(attemptBody(kind, answer, seconds)).toStrictEqual(body);
  });
});

describe('block records', () => {
  const item = { index: 0, level: 1, word: '火' };
  const itemRead = {
    ...item,
    text: null,
    reading: null,
    meaning: null,
    length: 0,
    audioUrl: null,
    letters: null,
    mask: null,
  };

  // Each row gives a kind, its own members in their sent form and the record expected. The key
  // `constructor` shows that a candidate code may share its name with a member that plain objects
  // inherit.
  it.each([
    ['vocab', { words: ['w1'] }, { words: ['w1'], collocations: [] }],
    [
      'listen',
      { lines: [{ text: 'Hi', audio_url: '/a' }], questions: [{ n: 1, type: 'mcq', ui: 'options', options: [] }] },
      {
        lines: [{ speaker: null, text: 'Hi', audioUrl: '/a' }],
        questions: [{ n: 1, type: 'mcq', ui: 'options', stem: null, options: [], wordLimit: null }],
      },
    ],
    ['speak', { prompt: 'Talk' }, { prompt: 'Talk', scenarioId: null, questions: [], targetWords: [] }],
    [
      'spell',
      { items: [{ kind: 'name', line: 'I am Lan.', length: 3 }] },
      {
        items: [{ kind: 'name', line: 'I am Lan.', length: 3, audioUrl: null }],
        sayPrompt: null,
        canSay: false,
        confusables: [],
      },
    ],
    [
      'handwrite',
      { levels: [1, 4], tolerance: { stroke: 1, order: 'strict' }, chars: [{ c: '火', medians: [[[1, 2]]] }] },
      {
        levels: [1, 4],
        tolerance: { stroke: 1, order: 'strict' },
        chars: [
          {
            c: '火',
            strokes: [],
            medians: [[[1, 2]]],
            readings: [],
            components: [],
            orderChecked: false,
            word: null,
            audioUrl: null,
          },
        ],
      },
    ],
    [
      'typing',
      { items: [item], candidates: { constructor: ['火'] } },
      { method: null, syllables: [], items: [itemRead], candidates: { constructor: ['火'] }, phrases: {} },
    ],
  ])('reads a minimal %s block', (kind, sent, read) => {
    expect(v.parse(blockResponse, { ...head, kind, ...sent })).toEqual({ ...headRead, kind, ...read });
  });

  // Each row breaks one rule: an empty list where an entry is needed, a missing list, or a level
  // above 4.
  it.each([
    ['sound', { groups: [] }],
    ['spell', { items: [] }],
    ['typing', {}],
    ['typing', { items: [] }],
    ['handwrite', { levels: [5], tolerance: { stroke: 1, order: 'strict' }, chars: [] }],
  ])('refuses a %s block with %j', (kind, sent) => {
    expect(v.safeParse(blockResponse, { ...head, kind, ...sent }).success).toBe(false);
  });

  it('tells what was not sent from what is null in a result', () => {
    // A key may be sent as a number: 12 must read as the text '12'.
    const read = v.parse(blockResultResponse, {
      ...result,
      items: [
        { key: 12, correct: true },
        { key: 'w', correct: false, hint: null, wrong: [0] },
        { key: 'x', correct: false, hint: { code: 'tone_off' } },
      ],
      feedback: { summary: 'Good' },
    });
    const texts = { given: null, answer: null, explain: null };
    // `toEqual` treats an undefined member like a missing one, so the keys are counted as well.
    // The first item has the basic 5, the second adds `hint` and `wrong` for 7, and the third adds
    // `hint` for 6.
    expect(read.items.map((entry) => Object.keys(entry).length)).toEqual([5, 7, 6]);
    expect(read).toEqual({
      ...resultRead,
      items: [
        { key: '12', correct: true, ...texts },
        { key: 'w', correct: false, ...texts, hint: null, wrong: [0] },
        { key: 'x', correct: false, ...texts, hint: { code: 'tone_off', params: {} } },
      ],
      feedback: { summary: 'Good', fixes: [], criteria: [], rewrite: false, targetWords: null, previousScore: null },
    });
  });

  // One value just outside each end of the range from 0 to 1.
  it.each([1.01, -0.01])('refuses a score of %d', (score) => {
    expect(v.safeParse(blockResultResponse, { ...result, score }).success).toBe(false);
  });
});
