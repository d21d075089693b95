/** A main text and what may follow it, for a screen reader. */
export const spoken = (text: string, more: string | undefined, joint = '. ') =>
  more ? `${text}${joint}${more}` : text;
