// Written out by hand: the phone's engine has no word segmenter.
const HAN_OR_KANA =
  '[\\u3005-\\u3007\\u3041-\\u309f\\u30a1-\\u30fa\\u30fc-\\u30ff\\u3400-\\u4dbf\\u4e00-\\u9fff\\uf900-\\ufaff\\uff66-\\uff9f]|[\\ud840-\\ud87f][\\udc00-\\udfff]';
const OTHER_THAN_LETTERS =
  '\\s!-/:-@[-`{-~\\u0080-\\u00a9\\u00ab-\\u00b4\\u00b6-\\u00b9\\u00bb-\\u00bf\\u00d7\\u00f7\\u2000-\\u206f\\u2190-\\u2bff\\u3000-\\u303f\\u30a0\\u30fb\\ufe30-\\ufe4f\\uff00-\\uff0f\\uff1a-\\uff20\\uff3b-\\uff40\\uff5b-\\uff65';
// Pictures, flags and skin tones, and the unseen marks that choose their form.
const EMOJI =
  '[\\ud83c-\\ud83e\\udb40][\\udc00-\\udfff]|[0-9]\\ufe0f?\\u20e3|[\\u20e3\\u2122\\u2139\\u3297\\u3299\\ufe00-\\ufe0f]';
const LETTER = `(?:(?!${HAN_OR_KANA}|${EMOJI})(?:[\\ud800-\\udbff][\\udc00-\\udfff]|[^${OTHER_THAN_LETTERS}\\ud800-\\udfff]))`;

// In turn: a Han or kana character, an abbreviation ("a.m.", "U.S.A"), and a run of letters or digits that may hold an
// apostrophe or a hyphen ("don't", "well-known") and, between digits, a point, a comma or a colon ("12:30").
const WORD = new RegExp(
  `${HAN_OR_KANA}|[A-Za-z](?:\\.[A-Za-z](?!${LETTER}))+\\.?|${LETTER}+(?:(?:['’‑-]|(?<=\\d)[.,:](?=\\d))${LETTER}+)*`,
  'g',
);

type WordSpan = { text: string; start: number; end: number };

/**
 * The words of a text with their places in it. Chinese and Japanese are written without spaces; there each
 * character counts as a word.
 */
export function splitWords(text: string): WordSpan[] {
  return [...text.matchAll(WORD)].map((match) => ({
    text: match[0],
    start: match.index,
    end: match.index + match[0].length,
  }));
}

/** Apostrophes and single quotes in the one form in which texts are compared: keyboards and gateways write several. */
export const plainQuotes = (text: string) => text.replace(/[’‘`´ʼ′＇]/g, "'");

export const countWords = (text: string) => splitWords(text).length;

/** The words between single spaces, so that only whole ones are found. "Twenty-first" holds "first". */
function spaced(text: string): string {
  const plain = plainQuotes(text).normalize('NFC').toLowerCase().replace(/[-‑]/g, ' ');
  const words = splitWords(plain).map((word) => word.text);
  return ` ${words.join(' ')} `;
}

/** Those of the target words that the texts hold. */
export function usedWords(targetWords: readonly string[], texts: readonly string[]): string[] {
  const said = spaced(texts.join(' '));
  return targetWords.filter((word) => spaced(word).trim() !== '' && said.includes(spaced(word)));
}
