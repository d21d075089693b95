/** The `keyboardDismissMode` of a list whose fields give up the keyboard when the learner scrolls on. */
export const HIDE_ON_DRAG = 'on-drag';
