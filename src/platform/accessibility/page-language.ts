/** The phone's screen reader follows the system's language. */
export const setPageLanguage = (_language: string) => {};
