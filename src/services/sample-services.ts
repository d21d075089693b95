import { createMockAuth } from './mock/auth';
import { createMockConfig } from './mock/config';
import { createMockContent } from './mock/content';
import { createMockConversation } from './mock/conversation/conversation';
import { createMockScenarios } from './mock/conversation/scenarios';
import { createMockDiagnostics } from './mock/diagnostics';
import { createMockEnrollment } from './mock/enrollment';
import { createMockExam } from './mock/exam/exam';
import { createMockFeedback } from './mock/feedback';
import { createMockGames } from './mock/games';
import { createMockLab } from './mock/lab';
import { notBuilt } from './mock/not-built';
import { createMockPairs } from './mock/pairs';
import { createMockPath } from './mock/path';
import { createMockBlocks } from './mock/path/blocks';
import { createMockGrammar } from './mock/path/grammar';
import { createMockSpell } from './mock/path/spell';
import { createMockPlacement } from './mock/placement';
import { createMockPractice } from './mock/practice';
import { createMockProfile } from './mock/profile';
import { createMockProsody } from './mock/prosody';
import { createMockReport } from './mock/report';
import { createMockSoundMap } from './mock/sound-map';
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
