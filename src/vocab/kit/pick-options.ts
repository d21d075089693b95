/*
 * Picks the wrong choices that stand beside an answer. Candidates that share its id or concept go
 * first; the rest are ranked by distinct meaning and by having a picture or not like the answer,
 * and the seed varies the choice within that ranking. `pictureGuideKey` picks the options again by
 * itself, so it has to get the same pool and seed as the screen to speak of the same ones.
 */
import type { VocabWord } from '@/services/http/vocabulary/vocab.records';
import type { GuideKey } from '@/voice/guide/guide-keys';

const DISTRACTORS = 3;
const CLOSE_SHARE = 0.6;

export function shuffled<Item>(list: readonly Item[]): Item[] {
  const copy = [...list];
  for (let i = copy.length - 1; i > 0; i -= 1) {
    const j = Math.floor(Math.random() * (i + 1));
    [copy[i], copy[j]] = [copy[j] as Item, copy[i] as Item];
  }
  return copy;
}

/**
 * "Bánh mì" becomes "banh" and "mi". NFD splits off the accents, but "đ" has no such split and is
 * replaced by hand, after lower-casing has turned "Đ" into it.
 */
const tokensOf = (meaning: string) =>
  meaning
    .normalize('NFD')
    .replace(/\p{M}/gu, '')
    .toLocaleLowerCase()
    .replaceAll('đ', 'd')
    .split(/[^\p{L}\p{N}]+/u)
    .filter(Boolean);

const isLong = (token: string) => token.length > 2;

/** Whether two meanings are so alike that one can't stand as the wrong choice beside the other. */
export function meaningsTooClose(a: string | null | undefined, b: string | null | undefined): boolean {
  const [first, second] = [tokensOf(a ?? ''), tokensOf(b ?? '')];
  const [shorter, longer] = second.length < first.length ? [second, first] : [first, second];
  // Without this, two missing meanings would compare as equal empty strings and count as close.
  if (shorter.length === 0) return false;
  // Words of one or two letters say too little to match in part: "di" is close to "di" but not to
  // "di bo".
  if (!shorter.some(isLong)) return shorter.join(' ') === longer.join(' ');
  if (shorter.every((token) => longer.includes(token))) return true;
  const all = [...new Set([...shorter, ...longer].filter(isLong))];
  const shared = all.filter((token) => shorter.includes(token) && longer.includes(token));
  return shared.length / all.length >= CLOSE_SHARE;
}

function rotated<Item>(list: readonly Item[], by: number): Item[] {
  const cut = by % Math.max(1, list.length);
  return [...list.slice(cut), ...list.slice(0, cut)];
}

/** The answer and up to three other words, one for each concept. The same seed gives the same options. */
export function pickOptions(pool: readonly VocabWord[], answer: VocabWord | null | undefined, seed: number) {
  if (!answer) return [];
  const candidates = pool.filter(({ id, concept }) => id !== answer.id && concept !== answer.concept);
  const close = new Set(candidates.filter(({ meaning }) => meaningsTooClose(meaning, answer.meaning)));
  const distinctFirst = (words: VocabWord[]) => [
    ...words.filter((word) => !close.has(word)),
    ...words.filter((word) => close.has(word)),
  ];
  const ordered = distinctFirst(candidates);
  const looksAlike = ({ imageUrl }: VocabWord) => Boolean(imageUrl) === Boolean(answer.imageUrl);
  const parts = [ordered.filter(looksAlike), ordered.filter((word) => !looksAlike(word))];

  const options = [answer];
  // Turning a part can bring a close word forward, so the list is sorted again. With seed 1, milk,
  // rice, iced turns to rice, iced, milk, and the sort puts iced last again if it is the close
  // one.
  for (const word of distinctFirst(parts.flatMap((part) => rotated(part, seed)))) {
    // The answer is counted too, so this stops at four options.
    if (options.length > DISTRACTORS) break;
    if (options.every(({ concept }) => concept !== word.concept)) options.push(word);
  }
  return rotated(options, seed * 7 + 3);
}

/** The guide that speaks of pictures only where there are some. */
export function pictureGuideKey(
  key: 'vocabCard' | 'vocabPick' | 'vocabSay' | 'vocabFrame',
  word: VocabWord | null | undefined,
  pool: readonly VocabWord[] = [],
  seed = 0,
): GuideKey {
  if (!word) return key;
  const shown = key === 'vocabPick' ? pickOptions(pool, word, seed) : [word];
  return shown.every(({ imageUrl }) => imageUrl) ? key : `${key}NoImage`;
}
