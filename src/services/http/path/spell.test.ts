/*
 * Checks what is sent with a spelling recording and which answers are accepted. The refusals sit
 * just past the limits of the schema, on the length of one entry and on the number of entries.
 */
import { TAKE, testCalls } from '../testing';
import { createHttpSpell } from './spell';

const path = '/v1/spell/hear';

testCalls('spelling aloud', createHttpSpell, [
  {
    name: 'hears letters',
    call: (spell) => spell.hear(TAKE.uri, ''),
    request: { method: 'POST', path, form: {} },
    answer: { letters: [] },
    record: { letters: [], matched: null },
  },
  {
    name: 'marks the letters that were meant',
    // Marks go by the letters meant: "Lý" has two, so two marks come back.
    call: (spell) => spell.hear(TAKE.uri, 'Lý'),
    request: { method: 'POST', path, form: { expected: 'Lý' } },
    answer: { letters: ['l', 'i'], matched: [true, false] },
    record: { letters: ['l', 'i'], matched: [true, false] },
  },
  {
    name: 'refuses whole words',
    // An entry may hold up to 4 characters; "hello" has 5.
    call: (spell) => spell.hear(TAKE.uri),
    request: { method: 'POST', path, form: {} },
    answer: { letters: ['hello'] },
    fails: 'bad_response',
  },
  {
    name: 'refuses more letters than anyone spells',
    // 201 entries, one more than the 200 allowed.
    call: (spell) => spell.hear(TAKE.uri),
    request: { method: 'POST', path, form: {} },
    answer: { letters: Array(201).fill('a') },
    fails: 'bad_response',
  },
  { name: 'sends nothing without a recording', call: (spell) => spell.hear(null), fails: 'validation_error' },
]);
