type MarkPart = { text: string; marked: boolean };

/** Cuts a text at the first place where `mark` stands in it. */
export function markParts(text: string, mark: string): MarkPart[] {
  const start = mark === '' ? -1 : text.indexOf(mark);
  if (start < 0) return [{ text, marked: false }];
  return [
    { text: text.slice(0, start), marked: false },
    { text: mark, marked: true },
    { text: text.slice(start + mark.length), marked: false },
  ].filter((part) => part.text !== '');
}
