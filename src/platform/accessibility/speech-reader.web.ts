/** A page can't know; the web port of React Native would answer that a screen reader always runs. */
export function watchScreenReader(_onChange: (isRunning: boolean) => void) {}
