/**
 * Marks the text with `lang`, from which a browser's screen reader can choose its voice.
 */
export const spokenIn = (language: string | undefined) => ({ lang: language });
