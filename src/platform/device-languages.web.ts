/** Asked directly: the device library describes each language in full, which takes a tenth of a slow phone's start. */
export const deviceLanguages = (): string[] => [...navigator.languages];
