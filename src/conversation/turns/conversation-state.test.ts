/*
 * Checks how a session becomes the state of a conversation, and how an outcome changes that state.
 * Both functions are pure, so the cases need no screen and no mocks, only the builders for
 * sessions and replies.
 */
import { RESCUE, replyOf, sessionOf } from '../testing/partner';
import { answered, opened } from './conversation-state';

/**
 * With these bounds 3 turns close the scene and 5 use up the talk.
 */
const turns = (done: number) => ({ done, max: 3, limit: 5 });

it.each([
  ['without counts', { turns: undefined }, { phase: 'idle', sceneClosed: false }],
  ['whose scene is over', { turns: turns(3) }, { phase: 'idle', sceneClosed: true, micOff: true }],
  ['whose turns are used up', { turns: turns(5) }, { phase: 'finished', sceneClosed: false }],
  ['in a rescue', { turns: turns(1), pending: RESCUE }, { phase: 'rescue', turnsDone: 1 }],
])('opens a session %s', (_, fields, expected) => {
  expect(opened(sessionOf(fields))).toMatchObject(expected);
});

const pending = replyOf(1);
it.each([
  ['lacks it', [], 0],
  ["holds the learner's line", [pending.learner], 0],
  ['holds both lines', [pending.learner, pending.ai], 1],
])('shows and counts a pending reply once when the history %s', (_, held, done) => {
  // The count has to fit the history. Once the partner's line is held, the pending reply is in the
  // count already: 1 is taken back to 0 and counted again as 1. In the other cases it goes from 0
  // to 1.
  const state = opened(sessionOf({ history: [...sessionOf().history, ...held], pending, turns: turns(done) }));
  expect(state.lines.map(({ id }) => id)).toEqual(['a0', 'u1', 'a1']);
  expect(state.turnsDone).toBe(1);
});

it('knows the words that the learner said before a break', () => {
  const targetWords = ['ticket', 'gate', 'seat'].map((text) => ({ wordId: `w_${text}`, text }));
  const history = [
    { id: 'a0', speaker: 'ai' as const, text: 'Your seat?' },
    { id: 'u1', speaker: 'learner' as const, text: 'My ticket, please.' },
  ];
  // "ticket" comes from the learner's line and "gate" from the pending reply. "seat" was said by
  // the partner alone and doesn't count.
  const state = opened(sessionOf({ targetWords, history, pending: replyOf(2, { wordsHit: ['w_gate'] }) }));
  expect([...state.usedWords]).toEqual(['w_ticket', 'w_gate']);
});

// A `turn` in the reply beats counting on, so the first case ends at 7 and not at 1.
it.each([
  [{ turn: 7 }, { phase: 'idle', turnsDone: 7, rescue: null }],
  [{ done: true }, { phase: 'finished', turnsDone: 1, sceneClosed: false }],
  [
    { done: true, canContinue: true },
    { phase: 'idle', sceneClosed: true, micOff: true },
  ],
])('takes a reply with %j', (fields, expected) => {
  // Starts from a rescue, so that the first case also proves that a reply clears it.
  expect(answered(opened(sessionOf({ pending: RESCUE })), replyOf(1, fields))).toMatchObject(expected);
});
