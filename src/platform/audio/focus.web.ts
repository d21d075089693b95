/** A page has no say in what other programs play. */
export const holdAudioFocus = (): (() => void) => () => {};
