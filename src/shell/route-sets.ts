/** What can be opened before the learner has finished onboarding. */
export const ENTRY_ROUTES = [
  '(auth)/welcome',
  '(auth)/otp',
  '(onboarding)/goal',
  '(onboarding)/mic',
  '(onboarding)/l1',
  '(onboarding)/target',
  '(onboarding)/level',
  '(onboarding)/foundation',
] as const;

/** What can be opened afterwards. */
export const APP_ROUTES = [
  '(tabs)',
  'lab/record',
  'lab/result',
  'lab/word/[word]',
  'lab/minimal-pairs',
  'lab/tones',
  'lab/prosody',
  'lab/phoneme-map',
  'lab/bad-audio',
  'lab/report',
  'listening/dictation',
  'lab/own-sentence',
  'games/catch-sound',
] as const;

/** Whether the app has this screen yet. What would only lead to a missing one isn't offered. */
export const hasScreen = (route: string) => APP_ROUTES.some((known) => known === route);
