export const SIGN_IN_ROUTES = ['(auth)/welcome', '(auth)/otp'] as const;

/** What can be opened before the learner has finished onboarding. */
export const ENTRY_ROUTES = [
  '(onboarding)/goal',
  '(onboarding)/mic',
  '(onboarding)/l1',
  '(onboarding)/target',
  '(onboarding)/level',
  '(onboarding)/placement-listen',
  '(onboarding)/placement',
  '(onboarding)/placement-answer',
  '(onboarding)/placement-exit',
  '(onboarding)/placement-skipped',
  '(onboarding)/result',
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
  'conversation/[scenarioId]',
  'conversation/summary',
  'scenarios/custom',
  'scenarios/interview',
  'me/languages',
  'me/contact',
  'me/mic-check',
  'me/voice',
  'me/voice-missing',
  'me/weekly-goal',
  'exam/index',
  'exam/goal',
  'exam/start',
  'exam/level',
  'exam/skill',
  'exam/lesson',
  'exam/pretest',
  'exam/real-score',
  'exam/attempt',
  'exam/result',
  'exam/review',
  'assessment/history',
  'assessment/retake',
  'assessment/retake-result',
  'assessment/suggest',
  'path/block/[unit]/[block]',
] as const;

/** Whether the app has this screen yet. What would only lead to a missing one isn't offered. */
export const hasScreen = (route: string) => APP_ROUTES.some((known) => known === route);
