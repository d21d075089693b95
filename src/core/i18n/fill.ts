export type Values = Readonly<Record<string, unknown>>;

/** Puts values into the `{{name}}` marks of a text. A value goes in as it is and is never read for marks itself. */
export function fill(text: string, values: Values): string {
  return text.replace(/{{(\w+)}}/g, (_mark, name: string) =>
    Object.hasOwn(values, name) && values[name] != null ? String(values[name]) : '',
  );
}
