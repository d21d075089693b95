/** What may stand between the letters of a typed reading: blanks, apostrophes, hyphens and the digits of the tones. */
export const SEPARATOR = /[\s'\-\d]/;

/** "Nei5 hou2" gives "neihou". */
export const stripTones = (code: string) => code.toLowerCase().split(SEPARATOR).join('');

export const hasTones = (code: string) => /\d/.test(code);
