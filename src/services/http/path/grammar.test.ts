/*
 * Runs the methods of the grammar service through `testCalls` and checks `piecesOf` on its own. A
 * case pairs a call with the request expected of it, the answer given back, and either the record
 * read from that answer or a failure code. A case without a request expects the call to fail
 * before anything is sent.
 */
import { TAKE, testCalls } from '../testing';
import { createHttpGrammar } from './grammar';
import { piecesOf } from './path-shared.records';

/**
 * Spread into both the answer and the record, since these members are read unchanged.
 */
const heard = { transcript: 'Two cats', structure: 'near' };

testCalls('grammar', createHttpGrammar, [
  {
    name: 'lists the points',
    // `errors` and `units` are missing from the answer, so the record shows their defaults, 0 and
    // [].
    call: (grammar) => grammar.points(),
    request: { method: 'GET', path: '/v1/grammar/points' },
    answer: { points: [{ id: 'p1', title: 'Plurals', stage: 's1', micro_skill: 'm1', status: 'new' }] },
    record: [{ id: 'p1', title: 'Plurals', stage: 's1', microSkill: 'm1', status: 'new', errors: 0, units: [] }],
  },
  {
    name: 'fails without a list',
    call: (grammar) => grammar.points(),
    request: { method: 'GET', path: '/v1/grammar/points' },
    answer: {},
    fails: 'bad_response',
  },
  {
    name: 'loads a point',
    // The slash in the id has to go out as %2F, or it would split the path into one more segment.
    call: (grammar) => grammar.point('p/1'),
    request: { method: 'GET', path: '/v1/grammar/points/p%2F1' },
    answer: {
      id: 'p/1',
      title: 'Plurals',
      explain: 'Add s.',
      examples: [{ text: 'two cats', mark: 'cats' }],
      exercises: [{ id: 'e1', kind: 'reorder', prompt: 'two / cats' }],
      speak: [{ frame: 'two ___', say: 'two cats' }],
      write: { prompt: 'Write', min_words: 4 },
    },
    record: {
      id: 'p/1',
      title: 'Plurals',
      explain: 'Add s.',
      l1Note: null,
      examples: [{ text: 'two cats', mark: 'cats' }],
      exercises: [{ id: 'e1', kind: 'reorder', prompt: 'two / cats', options: [] }],
      speak: [{ frame: 'two ___', say: 'two cats', audioUrl: null }],
      write: { prompt: 'Write', minWords: 4 },
    },
  },
  {
    name: 'checks an answer',
    call: (grammar) => grammar.check('p1', { e1: 'two cats' }),
    request: { method: 'POST', path: '/v1/grammar/points/p1/check', body: { exercises: { e1: 'two cats' } } },
    answer: { score: 1, items: [{ key: 'e1', correct: true }] },
    record: { score: 1, items: [{ key: 'e1', correct: true, given: null, answer: null, explain: null }] },
  },
  {
    name: 'grades a spoken sentence',
    // The index is passed as a number but stands in the form as text, 0 as '0'.
    call: (grammar) => grammar.speak('p1', 0, TAKE.uri),
    request: { method: 'POST', path: '/v1/grammar/points/p1/speak', form: { frame_index: '0' } },
    answer: { ...heard, pron: { score: 80 }, decided_by: 'ai' },
    record: { ...heard, pron: { score: 80 }, fix: null, hintCode: null },
  },
  {
    name: 'refuses a verdict of unknown origin',
    call: (grammar) => grammar.speak('p1', 1, TAKE.uri),
    request: { method: 'POST', path: '/v1/grammar/points/p1/speak', form: { frame_index: '1' } },
    answer: { ...heard, decided_by: 'dice' },
    fails: 'bad_response',
  },
  {
    name: 'sends nothing without a recording',
    call: (grammar) => grammar.speak('p1', 0, ''),
    fails: 'validation_error',
  },
]);

// In the first row the split on "/" leaves an empty last piece, which is dropped, while "big cat"
// stays one piece. In the third row the options win, so the slash in "yes/no" splits nothing.
it.each([
  ['the / big cat/ sleeps /', [], ['the', 'big cat', 'sleeps']],
  ['one', [], ['one']],
  ['Make a yes/no question.', ['she', 'Is', 'here?'], ['she', 'Is', 'here?']],
])('puts the pieces of "%s" and %j in order', (prompt, options, pieces) => {
  expect(piecesOf({ prompt, options })).toEqual(pieces);
});
