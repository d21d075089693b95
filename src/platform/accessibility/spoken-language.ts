/** Has a screen reader speak a text as what it is, not in the language of the app. */
export const spokenIn = (language: string | undefined) => ({ accessibilityLanguage: language });
