/** The phone's screen reader notices by itself. */
export const announceScreen = (): (() => void) | undefined => undefined;
