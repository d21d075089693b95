/*
 * Grades handwriting and typing answers against the constants of the script blocks, and hands the
 * verdicts to `byItems` for the overall result. The shape of the answer decides the path: one with
 * `chars` is handwriting, anything else is typing.
 */
import { hasTones, stripTones } from '@/core/romanization';
import { bestEntries, charPassed } from '../../../handwrite-grade';
import type { BlockAnswer, TypingAnswer } from '../../../http/path/blocks-attempt.records';
import { byItems, type Grading } from '../blocks/grading';
import { HANDWRITING, TYPING } from './blocks';

function gradeHandwrite({ chars }: BlockAnswer<'handwrite'>): Grading['items'] {
  return [...bestEntries(chars).values()].flatMap((entry) => {
    const model = HANDWRITING.chars.find(({ c }) => c === entry.c);
    if (!model?.medians.length) return [];
    // Strict order needs both the block's setting and a character whose `order_checked` is true.
    const order = HANDWRITING.tolerance.order === 'strict' && model.order_checked ? 'strict' : 'lenient';
    const correct = charPassed(entry, { strokes: model.medians.length, order });
    return { key: entry.c, correct, given: String(entry.level) };
  });
}

const lettersOf = (text: string | null) => (text ?? '').normalize('NFC').replace(/[^\p{L}\p{N}]/gu, '');
const withTones = (code: string) => code.toLowerCase().replace(/[\s'-]/g, '');

function gradeCode(code: string | null, reading: string | null) {
  // Tones are left out of the comparison, so `nei2` is correct for `nei5` and only gets the hint
  // `tone_off`. Without any tone there is no hint.
  if (!code || !reading || stripTones(code) !== stripTones(reading)) return { correct: false };
  const hint = { code: withTones(code) === withTones(reading) ? 'tone_ok' : 'tone_off', params: {} };
  return { correct: true, hint: hasTones(code) ? hint : null };
}

function gradeTyped({ block, key }: (typeof TYPING)[number], { index, skipped, code, picked, final }: TypingAnswer) {
  const expected = key[index];
  if (!expected) return { correct: false };
  const level = block.items[index]?.level ?? 1;
  const isDirect = block.method.kind === 'direct';
  // Only the first level of a phonetic method asks for the code; later ones compare text.
  const isCode = !isDirect && level === 1;
  const answer = isCode ? expected.reading : expected.text;
  if (skipped) return { correct: false, answer };
  if (isCode) return { ...gradeCode(code, answer), given: code, answer };
  const given = isDirect || level === 4 ? final : picked;
  // Punctuation and spaces are dropped, and case too for direct typing, so `First!` matches
  // `first`.
  const form = (text: string | null) => (isDirect ? lettersOf(text).toLocaleLowerCase() : lettersOf(text));
  return { correct: form(given) === form(answer), given, answer };
}

/** A typing block is known by its own list of micro-skills. */
export function mockGradeScript(microSkills: readonly string[], answer: BlockAnswer<'handwrite' | 'typing'>): Grading {
  if ('chars' in answer) return byItems(microSkills, gradeHandwrite(answer), 1);
  // Compares the arrays by identity, since both lists are empty. A copied list would match neither
  // block and fall back to the first.
  const sample = TYPING.find(({ block }) => block.micro_skills === microSkills) ?? TYPING[0];
  const items = answer.items.map((typed) => ({ key: String(typed.index), ...gradeTyped(sample, typed) }));
  return byItems(microSkills, items, 0);
}
