/** Only a browser has a history. */
export function useCompleteFirstEntry() {}
