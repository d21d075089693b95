/**
 * Translates ARPAbet symbols to IPA and back through one table. No two entries share a value,
 * which keeps the way back unambiguous; a new entry must keep to that.
 */
const ARPABET_IPA: Readonly<Record<string, string>> = {
  AA: 'ɑ',
  AE: 'æ',
  AH: 'ʌ',
  AO: 'ɔ',
  AW: 'aʊ',
  AX: 'ə',
  AXR: 'ɚ',
  AY: 'aɪ',
  B: 'b',
  CH: 'tʃ',
  D: 'd',
  DH: 'ð',
  DX: 'ɾ',
  EH: 'ɛ',
  EL: 'əl',
  EN: 'ən',
  ER: 'ɜr',
  EY: 'eɪ',
  F: 'f',
  G: 'ɡ',
  HH: 'h',
  IH: 'ɪ',
  IY: 'i',
  JH: 'dʒ',
  K: 'k',
  L: 'l',
  M: 'm',
  N: 'n',
  NG: 'ŋ',
  OW: 'oʊ',
  OY: 'ɔɪ',
  P: 'p',
  Q: 'ʔ',
  R: 'r',
  S: 's',
  SH: 'ʃ',
  T: 't',
  TH: 'θ',
  UH: 'ʊ',
  UW: 'u',
  V: 'v',
  W: 'w',
  Y: 'j',
  Z: 'z',
  ZH: 'ʒ',
};

/** Vowels may carry a stress digit: "AH1". */
const normalizeArpabet = (symbol: string) =>
  symbol
    .trim()
    .toUpperCase()
    .replace(/[012]$/, '');

/**
 * A symbol without an entry comes back in lower case, less its stress digit: "XX2" gives "xx".
 */
export function arpabetToIpa(symbol: string): string {
  const normal = normalizeArpabet(symbol);
  return ARPABET_IPA[normal] ?? normal.toLowerCase();
}

/**
 * Needs the exact IPA text, and the symbol it finds has no stress digit.
 */
export const ipaToArpabet = (ipa: string): string | undefined =>
  Object.keys(ARPABET_IPA).find((symbol) => ARPABET_IPA[symbol] === ipa);
