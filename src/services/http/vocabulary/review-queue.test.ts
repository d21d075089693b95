import * as v from 'valibot';
import { testCalls } from '../testing';
import { createHttpReviewQueue } from './review-queue';
import { reviewQueueResponse } from './review-queue.records';

const counts = { words: 1, grammar: 0, sounds: 0 };
const at = '2026-03-02T08:00:00.000Z';
const card = { id: 'q1', kind: 'grammar', grammar: { wrong: 'two cat', right: 'two cats' } };

testCalls('review queue', createHttpReviewQueue, [
  {
    name: 'loads the queue',
    call: (reviewQueue) => reviewQueue.queue(),
    request: { method: 'GET', path: '/v1/review/queue' },
    answer: { counts, cards: [card] },
    record: {
      counts: { ...counts, chars: 0 },
      minutes: 0,
      cards: [
        {
          id: 'q1',
          kind: 'grammar',
          dueAt: null,
          grammar: {
            point: null,
            pointTitle: null,
            category: null,
            wrong: 'two cat',
            right: 'two cats',
            why: null,
            count: 1,
          },
          sound: null,
          write: null,
          type: null,
          answer: null,
        },
      ],
      relearn: [],
      weak: [],
    },
  },
  {
    name: 'sends answers for the language in which they were given',
    call: (reviewQueue) =>
      reviewQueue.answer(
        [
          { cardId: 'q2', kind: 'sound', correct: false, score: 0, at },
          { cardId: 'q1', kind: 'grammar', correct: true, at },
        ],
        { target: 'ko' },
      ),
    request: {
      method: 'POST',
      path: '/v1/review/answers',
      headers: { 'x-target-language': 'ko' },
      body: {
        items: [
          { card_id: 'q2', kind: 'sound', correct: false, score: 0, at },
          { card_id: 'q1', kind: 'grammar', correct: true, score: null, at },
        ],
      },
    },
    answer: { reviewed: 2, counts },
    record: { reviewed: 2, counts: { ...counts, chars: 0 } },
  },
  {
    name: 'sends a grammar point learnt again',
    call: (reviewQueue) => reviewQueue.relearn('p/1', { exercises: { e1: 'a' }, spoke: true, text: null }, 4.5),
    request: {
      method: 'POST',
      path: '/v1/review/relearn/p%2F1',
      body: { exercises: { e1: 'a' }, spoke: true, text: null, active_s: 5 },
    },
    status: 404,
    answer: { error: { code: 'not_found' } },
    fails: 'not_found',
  },
]);

it.each([
  ['no counts', { cards: [] }],
  [
    'a writing card without its tolerance',
    { counts, cards: [{ id: 'q', kind: 'char_write', write: { char: { c: '火' } } }] },
  ],
  ['an unknown kind of fix', { counts, cards: [{ ...card, grammar: { ...card.grammar, category: 'tense' } }] }],
])('refuses a queue with %s', (_what, answer) => {
  expect(v.safeParse(reviewQueueResponse, answer).success).toBe(false);
});
