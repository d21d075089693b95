import { createMockAuth } from './mock/account/auth';
import { createMockConfig } from './mock/account/config';
import { createMockContent } from './mock/account/content';
import { createMockDiagnostics } from './mock/account/diagnostics';
import { createMockEnrollment } from './mock/account/enrollment';
import { createMockFeedback } from './mock/account/feedback';
import { createMockProfile } from './mock/account/profile';
import { createMockConversation } from './mock/conversation/conversation';
import { createMockScenarios } from './mock/conversation/scenarios';
import { createMockExam } from './mock/exam/exam';
import { createMockPractice } from './mock/home/practice';
import { createMockGames } from './mock/lab/games';
import { createMockLab } from './mock/lab/lab';
import { createMockPairs } from './mock/lab/pairs';
import { createMockProsody } from './mock/lab/prosody';
import { createMockReport } from './mock/lab/report';
import { createMockSoundMap } from './mock/lab/sound-map';
import { notBuilt } from './mock/not-built';
import { createMockPath } from './mock/path';
import { createMockBlocks } from './mock/path/blocks';
import { createMockGrammar } from './mock/path/grammar';
import { createMockSpell } from './mock/path/spell';
import { createMockPlacement } from './mock/placement';
import type { DataServices } from './registry.types';

/** Everything that the app shows without a gateway. */
export const createSampleServices = (): DataServices => ({
  config: createMockConfig(),
  auth: createMockAuth(),
  placement: createMockPlacement(),
  today: notBuilt(),
  lab: createMockLab(),
  content: createMockContent(),
  practice: createMockPractice(),
  soundMap: createMockSoundMap(),
  pairs: createMockPairs(),
  games: createMockGames(),
  prosody: createMockProsody(),
  report: createMockReport(),
  feedback: createMockFeedback(),
  diagnostics: createMockDiagnostics(),
  scenarios: createMockScenarios(),
  conversation: createMockConversation(),
  profile: createMockProfile(),
  enrollment: createMockEnrollment(),
  // A conversation saves words for review.
  vocab: notBuilt<DataServices['vocab']>({ submitReviews: async ({ length }) => ({ updated: length, dueToday: 0 }) }),
  skills: notBuilt(),
  exam: createMockExam(),
  path: createMockPath(),
  blocks: createMockBlocks(),
  microSkills: notBuilt(),
  grammar: createMockGrammar(),
  practiceGen: notBuilt(),
  library: notBuilt(),
  checks: notBuilt(),
  reviewQueue: notBuilt(),
  spell: createMockSpell(),
  vocabBranches: notBuilt(),
  tts: { sampleUrl: async () => null },
  guide: { audio: async () => null },
});
