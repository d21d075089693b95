import * as v from 'valibot';
import { apiPath } from './api-path';
import { absentAs, absentOrNullAs, brokenAs, maybeAbsent, textMap, wholeNumber, wireRecord } from './wire';

const schema = wireRecord({
  sentence_id: v.string(),
  max_2_words: absentAs(wholeNumber(0), 3),
  note: maybeAbsent(v.string()),
  deadline_at: absentOrNullAs(v.string(), null),
  flag_color: brokenAs(v.string(), undefined),
  unit: brokenAs(v.string(), 'word'),
});

it('renames members, keeps absent ones absent and drops what is not listed', () => {
  expect(v.parse(schema, { sentence_id: 'a', flag_color: 7, extra: 1 })).toStrictEqual({
    sentenceId: 'a',
    max2Words: 3,
    deadlineAt: null,
    unit: 'word',
  });
});

it.each([
  ['a missing member', {}],
  ['null where only absence is allowed', { sentence_id: 'a', note: null }],
  ['null for a member with a default', { sentence_id: 'a', max_2_words: null }],
])('refuses %s', (_case, raw) => {
  expect(v.safeParse(schema, raw).success).toBe(false);
});

it('keeps every word as a key, and finds none that was not sent', () => {
  const words = v.parse(textMap(v.string()), JSON.parse('{"constructor": "hàm tạo"}'));
  expect([words['constructor'], words['toString']]).toEqual(['hàm tạo', undefined]);
  expect(v.safeParse(textMap(v.string()), { a: 1 }).success).toBe(false);
});

it('keeps ids from leaving their place in a path', () => {
  expect(apiPath`/v1/exams/${'a/b?c'}/home`).toBe('/v1/exams/a%2Fb%3Fc/home');
  expect(apiPath`/v1/words/${'😀😀'.slice(0, 3)}`).toBe('/v1/words/%F0%9F%98%80%EF%BF%BD');
  expect(() => apiPath`/v1/exams/${'..'}/home`).toThrow('no such id');
});
