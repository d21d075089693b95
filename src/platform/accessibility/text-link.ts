/** For words within a text that can be pressed. Android's screen reader reaches them only as links. */
export const textLink = (onPress: () => void): object => ({ role: 'link', onPress, suppressHighlighting: true });

/** The role of a word that is a button within a text: on Android a link too, for the same reason. */
export const WORD_BUTTON_ROLE: 'link' | 'button' = 'link';
