/*
 * Puts together the full set of data services that run on sample data. Most of them stand alone
 * with their default options, but a few share state: scenarios and conversation get the same
 * learned object, and vocab reads the corrections out of the work object that withProgress also
 * receives. All of this state is created during the call, so two calls give two independent sets.
 */
import { createMockAuth } from './mock/account/auth';
import { createMockConfig } from './mock/account/config';
import { createMockContent } from './mock/account/content';
import { createMockDiagnostics } from './mock/account/diagnostics';
import { createMockEnrollment } from './mock/account/enrollment';
import { createMockFeedback } from './mock/account/feedback';
import { createMockProfile } from './mock/account/profile';
import { createMockConversation } from './mock/conversation/conversation';
import { createMockScenarios, newLearned } from './mock/conversation/scenarios';
import { createMockExam } from './mock/exam/exam';
import { createMockLibrary } from './mock/home/library';
import { createMockMicroSkills } from './mock/home/micro-skills';
import { createMockPractice } from './mock/home/practice';
import { createMockSkills } from './mock/home/skills';
import { createMockToday } from './mock/home/today';
import { createMockGames } from './mock/lab/games';
import { createMockLab } from './mock/lab/lab';
import { createMockPairs } from './mock/lab/pairs';
import { createMockProsody } from './mock/lab/prosody';
import { createMockReport } from './mock/lab/report';
import { createMockSoundMap } from './mock/lab/sound-map';
import { createMockPath } from './mock/path';
import { createMockBlocks } from './mock/path/blocks';
import { createMockChecks } from './mock/path/checks';
import { createMockGrammar } from './mock/path/grammar';
import { createMockPracticeGen } from './mock/path/practice-gen';
import { withProgress } from './mock/path/progress';
import { noWork, type Work } from './mock/path/progress/work';
import { createMockSpell } from './mock/path/spell';
import { createMockPlacement } from './mock/placement';
import { createMockVocabBranches } from './mock/vocabulary/branches';
import { createMockReviewQueue } from './mock/vocabulary/review-queue';
import { createMockVocab } from './mock/vocabulary/vocab';
import type { DataServices } from './registry.types';

/**
 * The default for learned is evaluated at each call, so a new set of services doesn't inherit what
 * an earlier one learned. Corrections are passed as a function and copied out of the map at each
 * request; a list made here would stay as it was at the start. A map keeps its order of insertion,
 * which the vocabulary needs because it numbers the corrections by position.
 */
const createSamples = (work: Work, learned = newLearned()): DataServices => ({
  config: createMockConfig(),
  auth: createMockAuth(),
  placement: createMockPlacement(),
  today: createMockToday(),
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
  scenarios: createMockScenarios(learned),
  conversation: createMockConversation(learned),
  profile: createMockProfile(),
  enrollment: createMockEnrollment(),
  vocab: createMockVocab({ corrections: () => [...work.corrections.values()] }),
  skills: createMockSkills(),
  exam: createMockExam(),
  path: createMockPath(),
  blocks: createMockBlocks(),
  microSkills: createMockMicroSkills(),
  grammar: createMockGrammar(),
  practiceGen: createMockPracticeGen(),
  library: createMockLibrary(),
  checks: createMockChecks(),
  reviewQueue: createMockReviewQueue(),
  spell: createMockSpell(),
  vocabBranches: createMockVocabBranches(),
  tts: { sampleUrl: async () => null },
  guide: { audio: async () => ({}) },
});

/** Everything that the app shows without a gateway. */
export function createSampleServices() {
  // One object for both calls below: with two, corrections recorded in the one given to
  // withProgress would never come up in the vocabulary's review.
  const work = noWork();
  return withProgress(createSamples(work), work);
}
