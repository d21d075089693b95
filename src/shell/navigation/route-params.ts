import { useLocalSearchParams } from 'expo-router';

/** The route's parameters that are plain texts; a link can also give one twice, or not at all. */
export function useTextParams(): Partial<Record<string, string>> {
  const given = Object.entries(useLocalSearchParams());
  return Object.fromEntries(given.filter((entry): entry is [string, string] => typeof entry[1] === 'string'));
}

/** A parameter's plain number, such as 6.5. Null for anything else, the empty text too. */
export const numberIn = (text = '') => (/^\d+(\.\d+)?$/.test(text) ? Number(text) : null);
