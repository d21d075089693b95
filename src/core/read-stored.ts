// Taken by name, it comes up with the first schema; the first screen does without.
import { type GenericSchema, safeParse } from 'valibot';
import { storage } from './storage';

function readJson(key: string): unknown {
  try {
    return JSON.parse(storage.getText(key) ?? 'null');
  } catch {
    return null;
  }
}

/** What is stored as JSON under a key; null where nothing is, or where the schema refuses it. */
export function readStored<T>(key: string, schema: GenericSchema<unknown, T>): T | null {
  const { success, output } = safeParse(schema, readJson(key));
  return success ? output : null;
}

/** The same for a list, in which an entry that doesn't fit costs only itself. */
export function readStoredList<T>(key: string, fits: (entry: unknown) => entry is T): T[] {
  const list = readJson(key);
  return Array.isArray(list) ? list.filter(fits) : [];
}
