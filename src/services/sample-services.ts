import type { ConversationService } from './http/conversation';
import { createMockAuth } from './mock/auth';
import { createMockConfig } from './mock/config';
import { createMockContent } from './mock/content';
import { createMockDiagnostics } from './mock/diagnostics';
import { createMockEnrollment } from './mock/enrollment';
import { createMockGames } from './mock/games';
import { createMockLab } from './mock/lab';
import { notBuilt } from './mock/not-built';
import { createMockPairs } from './mock/pairs';
import { createMockPath } from './mock/path';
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
  placement: notBuilt(),
  today: notBuilt(),
  lab: createMockLab(),
  content: createMockContent(),
  practice: createMockPractice(),
  soundMap: createMockSoundMap(),
  pairs: createMockPairs(),
  games: createMockGames(),
  prosody: createMockProsody(),
  report: createMockReport(),
  feedback: notBuilt(),
  diagnostics: createMockDiagnostics(),
  scenarios: notBuilt(),
  conversation: notBuilt<ConversationService>({ live: undefined }),
  profile: createMockProfile(),
  enrollment: createMockEnrollment(),
  vocab: notBuilt(),
  skills: notBuilt(),
  exam: notBuilt(),
  path: createMockPath(),
  blocks: notBuilt(),
  microSkills: notBuilt(),
  grammar: notBuilt(),
  practiceGen: notBuilt(),
  library: notBuilt(),
  checks: notBuilt(),
  reviewQueue: notBuilt(),
  spell: notBuilt(),
  vocabBranches: notBuilt(),
  tts: { sampleUrl: async () => null },
  guide: { audio: async () => null },
});
