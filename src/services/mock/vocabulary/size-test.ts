import { ServiceError } from '../../errors';
import type { SizeTest, SizeTestResult } from '../../http/vocabulary/vocab.records';
import type { SizeTestAnswer } from '../../http/vocabulary/vocab.types';
import { VOCAB_PROGRESS } from './data/progress';

/** The word, its band of frequency (0: the word is made up) and the choices. A real word is its own right choice. */
const ITEMS = (
  [
    ['house', 1, ['school', 'house', 'book']],
    ['garden', 2, ['garden', 'kitchen', 'river']],
    ['plound', 0, ['bridge', 'salt', 'island']],
    ['music', 1, ['city', 'color', 'music']],
    ['wallet', 3, ['pillow', 'wallet', 'fence']],
    ['trebbish', 0, ['lazy', 'quiet', 'empty']],
    ['borrow', 2, ['invite', 'finish', 'borrow']],
    ['ladder', 4, ['ladder', 'kettle', 'shelf']],
    ['morkle', 0, ['whisper', 'bake', 'sew']],
    ['hinge', 5, ['saddle', 'hinge', 'chimney']],
  ] as const
).map(([text, band, choices], index) => ({ id: `q${index + 1}`, text, band, choices }));

const WORDS_PER_BAND = 1000;

export const sampleSizeTest = (): SizeTest => ({
  testId: 'mock-size-test',
  items: ITEMS.map(({ id, text, choices }) => ({ id, text, choices: [...choices] })),
  meanings: {},
});

/** Each band is worth a thousand words. Whoever claims to know every made-up word is guessing, and gets none. */
export function estimateSize(answers: ReadonlyMap<string, SizeTestAnswer>): SizeTestResult {
  if (answers.size * 2 < ITEMS.length) throw new ServiceError('validation_error', 'size_test_incomplete');
  const answered = ITEMS.flatMap((item) => {
    const answer = answers.get(item.id);
    return answer ? [{ ...item, ...answer }] : [];
  });
  const inBand = (band: number) => answered.filter((item) => item.band === band);
  const isGuessing = inBand(0).length > 0 && inBand(0).every(({ known }) => known);
  const hits = isGuessing ? [] : answered.filter(({ band, known, choice, text }) => band && known && choice === text);
  const words = hits.reduce((sum, { band }) => sum + WORDS_PER_BAND / inBand(band).length, 0);
  const sizeEst = Math.round(words / 10) * 10;
  const { tiers } = VOCAB_PROGRESS;
  const tier = tiers.findIndex((candidate) => candidate.words > sizeEst);
  return { sizeEst, tierSuggested: tier < 0 ? tiers.length - 1 : tier };
}
