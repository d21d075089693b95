type Liveness = 'polite' | 'assertive' | 'off';

/**
 * Has a screen reader say a text or a view when it changes. React Native translates `aria-live` for no text, and
 * Android keeps no view that has nothing else to do.
 */
export const liveRegion = (live: Liveness | undefined): object =>
  live === undefined ? {} : { accessibilityLiveRegion: live === 'off' ? 'none' : live, collapsable: false };
