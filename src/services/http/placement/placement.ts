/*
 * Offers the placement test as typed calls, each of which sends one request and has its answer
 * checked by a schema from the records. Several calls share an address and differ only in the
 * fields they send or in how much of the answer they keep. A call that passes null for the schema
 * gives its caller no data. The older `result` is derived from the newer outcome through
 * `legacyResult`.
 */
import type { Take } from '@/sound/device.types';
import type { LearnerLevel } from '../../constants';
import { uploadTimeoutMs } from '../transport/client';
import type { HttpContext } from '../transport/client.types';
import {
  type FourSkillsOutcome,
  type PlacementForm,
  type PlacementOutcome,
  type PlacementPath,
  type PlacementReading,
  type PlacementResult,
  type PlacementRun,
  type PlacementRunSummary,
  placementFormFourResponse,
  placementFormResponse,
  placementHistoryResponse,
  placementOutcomeFourResponse,
  placementOutcomeResponse,
  placementRunsResponse,
  readAnswerResponse,
  readingViewResponse,
} from './placement.records';

export type PlacementService = {
  submit: (sentenceId: string, take: Take) => Promise<void>;
  submitRead: (sentenceId: string, take: Take) => Promise<{ earlyExit: boolean }>;
  result: () => Promise<PlacementResult>;
  outcome: () => Promise<PlacementOutcome>;
  form: (selfReport?: LearnerLevel) => Promise<PlacementForm>;
  /** `choice` is one of the item's choices or "dont_know". */
  submitPick: (itemId: string, choice: string) => Promise<void>;
  submitAnswer: (questionId: string, take: Take) => Promise<void>;
  skip: (reason: 'later' | 'cant_read') => Promise<void>;
  history: () => Promise<PlacementRunSummary[]>;
  runs: () => Promise<PlacementRun[]>;
  /** Puts the result of a retake in force. */
  apply: (runId: string) => Promise<PlacementOutcome>;
  /** The test with reading and writing too; `path` is null when the gateway gives only the shorter one. */
  formFour: (selfReport?: LearnerLevel) => Promise<{ form: PlacementForm; path: PlacementPath | null }>;
  answerReading: (itemId: string, optionId: string) => Promise<PlacementReading>;
  /** A null text skips the writing part. */
  submitWriting: (promptId: string, text: string | null) => Promise<void>;
  outcomeFour: () => Promise<{ outcome: PlacementOutcome; four: FourSkillsOutcome | null }>;
};

/**
 * Goals outside this list, such as `greetSelf`, are left out of the older result. The wide
 * `string[]` type lets `includes` take any goal.
 */
const OLDER_GOALS: readonly string[] = ['fullSentences', 'finalSounds', 'threeMinutes'];

/** An outcome in the form that the three-part test had. */
export function legacyResult({
  listening,
  speaking,
  goals,
  weakPhonemes,
  earlyExit,
  level,
}: PlacementOutcome): PlacementResult {
  // A skill without a level borrows the other's, and `Pre-A1` stands in when both are null: null
  // and A2 give A2 twice. Level 0 is valid, hence the comparison with null; a false `earlyExit`
  // leaves the key out.
  return {
    listening: listening ?? speaking ?? 'Pre-A1',
    speaking: speaking ?? listening ?? 'Pre-A1',
    goals: goals.filter((goal) => OLDER_GOALS.includes(goal)),
    weakPhonemes,
    ...(earlyExit && { earlyExit }),
    ...(level !== null && { level }),
  };
}

export function createHttpPlacement({ api, form: takeForm }: HttpContext): PlacementService {
  const answers = '/v1/placement/answers';
  // Shared by `outcome` and `result`, so both read the same answer.
  const outcome = () => api.get('/v1/placement/result', placementOutcomeResponse);
  return {
    submit: async (sentenceId, take) => api.postForm(answers, await takeForm({ sentence_id: sentenceId }, take), null),
    submitRead: async (sentenceId, take) => {
      const form = await takeForm({ kind: 'read_aloud', sentence_id: sentenceId }, take);
      // The time limit follows from the length of the take.
      return api.postForm(answers, form, readAnswerResponse, { timeoutMs: uploadTimeoutMs(take.durationMs) });
    },
    result: async () => legacyResult(await outcome()),
    outcome,
    // Without a self report the query has no `self_report`; level 0 is sent as `0`.
    form: (selfReport) => api.get('/v1/placement/form', placementFormResponse, { query: { self_report: selfReport } }),
    submitPick: (itemId, choice) => {
      // A pick has no take, so its form is built by hand instead of with `takeForm`.
      const form = new FormData();
      form.append('kind', 'listen_pick');
      form.append('item_id', itemId);
      form.append('choice', choice);
      return api.postForm(answers, form, null);
    },
    submitAnswer: async (questionId, take) => {
      const form = await takeForm({ kind: 'answer', question_id: questionId }, take);
      return api.postForm(answers, form, null, { timeoutMs: uploadTimeoutMs(take.durationMs) });
    },
    skip: (reason) => api.post('/v1/placement/skip', { reason }, null),
    history: () => api.get('/v1/placement/history', placementHistoryResponse),
    // Same request as `history`, with level, vocabulary and `applied` kept for each run.
    runs: () => api.get('/v1/placement/history', placementRunsResponse),
    apply: (runId) => api.post('/v1/placement/apply', { run_id: runId }, placementOutcomeResponse),
    // `skills: 4` asks for reading and writing, but an answer without them is accepted and gives a
    // null `path`.
    formFour: (selfReport) =>
      api.get('/v1/placement/form', placementFormFourResponse, { query: { self_report: selfReport, skills: 4 } }),
    // The answer is the new state of the reading part, including the next question if there is
    // one.
    answerReading: (itemId, optionId) =>
      api.post('/v1/placement/reading', { item_id: itemId, choice: optionId }, readingViewResponse),
    // Compares with null because an empty text is still a text to hand in; a truth test would turn
    // it into a skip.
    submitWriting: (promptId, text) =>
      api.post(
        '/v1/placement/writing',
        text === null ? { prompt_id: promptId, skip: true } : { prompt_id: promptId, text },
        null,
      ),
    outcomeFour: () => api.get('/v1/placement/result', placementOutcomeFourResponse),
  };
}
