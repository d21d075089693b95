/** A member of a record that is keyed by free text. "constructor" is a word too, and must not find JavaScript's own. */
export function ownMember<T>(record: Readonly<Record<string, T>> | null | undefined, key: string): T | undefined {
  return record && Object.hasOwn(record, key) ? record[key] : undefined;
}
