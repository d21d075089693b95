/*
 * Runs the library service's calls against a test gateway and compares the request sent and the
 * record or error given back. The list rows look at how filters become a query, the others at
 * nested records and at a failed submission.
 */
import { testCalls } from '../testing';
import { createHttpLibrary } from './library';

/**
 * Leaves out `topic`, `summary` and `score` to show that an item may lack them. A `tier` of 0 is
 * valid.
 */
const item = { id: 'l1', kind: 'read', stage: 's1', tier: 0, title: 'Tea', words: 90, minutes: 2, state: 'new' };
const itemRead = { ...item, topic: null, summary: '', score: null };
const list = { answer: { items: [] }, record: [] };

testCalls('library', createHttpLibrary, [
  {
    name: 'lists everything',
    call: (library) => library.list({ kind: '', stage: '' }),
    request: { method: 'GET', path: '/v1/library', query: {} },
    answer: { items: [item] },
    record: [itemRead],
  },
  {
    name: 'lists a stage',
    // The `&` must be encoded, or the value would break into two parameters.
    call: (library) => library.list({ stage: 'a&b' }),
    request: { method: 'GET', path: '/v1/library', query: { stage: 'a&b' } },
    ...list,
  },
  {
    name: 'lists a kind of a stage',
    call: (library) => library.list({ stage: 's1', kind: 'read' }),
    request: { method: 'GET', path: '/v1/library', query: { kind: 'read', stage: 's1' } },
    ...list,
  },
  {
    name: 'loads a text',
    // The first paragraph has only its text, the second also sound and word times, so both the
    // defaults and the given values are checked.
    call: (library) => library.item('l1'),
    request: { method: 'GET', path: '/v1/library/l1' },
    answer: {
      ...item,
      paragraphs: [{ text: 'Tea' }, { text: 'Milk', word_times: [{ at: 0, start: 0.1, end: 0.4 }], audio_url: '/m' }],
      questions: [],
    },
    record: {
      ...itemRead,
      paragraphs: [
        { label: null, text: 'Tea', words: [], audioUrl: null, wordTimes: null },
        { label: null, text: 'Milk', words: [], audioUrl: '/m', wordTimes: [{ at: 0, start: 0.1, end: 0.4 }] },
      ],
      audioUrl: null,
      questions: [],
      newWords: [],
    },
  },
  {
    name: 'submits answers',
    // 2.5 seconds go out as the whole number 3.
    call: (library) => library.submit('l1', { 1: 'b' }, 2.5),
    request: { method: 'POST', path: '/v1/library/l1/attempts', body: { answers: { 1: 'b' }, active_s: 3 } },
    status: 404,
    answer: { error: { code: 'not_found' } },
    fails: 'not_found',
  },
]);
