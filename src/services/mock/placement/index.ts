/*
 * Plays the placement service in memory. Submitting an answer only notes that there is something
 * new; asking for the outcome then grades, records a run and, when the result is applied, moves
 * the learner's level. The test with four skills adds a series, which formFour opens,
 * answerReading and submitWriting fill, and outcomeFour closes. Whether that path is open is read
 * from storage at each call.
 */
import { getSelfReport, KEYS, storage } from '@/core/storage';
import type { LearnerLevel } from '../../constants';
import { ServiceError } from '../../errors';
import { legacyResult, type PlacementService } from '../../http/placement/placement';
import type {
  FourSkillsOutcome,
  PlacementForm,
  PlacementOutcome,
  PlacementPart,
  PlacementRun,
} from '../../http/placement/placement.records';
import { delay, type Latency } from '../delay';
import { PLACEMENT_SENTENCES } from '../lab/pronunciation-data';
import {
  MOCK_LISTEN_PICK,
  MOCK_OUTCOME_CORE,
  MOCK_OUTCOME_FOUNDATION,
  MOCK_QUESTIONS,
  MOCK_RUNS,
  MOCK_WRITING_PROMPT,
  SKIPPED_RUN,
} from './data';
import { startSeries } from './series';

const hasFourSkills = () => storage.getBoolean(KEYS.pathEnabled) ?? false;

/**
 * Level 1 has no speaking part, level 3 also answers questions, and a level of 2 or null only
 * reads aloud.
 */
function fourParts(level: LearnerLevel | null): PlacementPart[] {
  const spoken: PlacementPart[] = level === 3 ? ['read', 'answer'] : ['read'];
  return [...(level === 1 ? [] : spoken), 'listen', 'reading', 'writing'];
}

/** Grades nothing: the first test gives a fixed result, and every retake a higher one. */
export function createMockPlacement({ latencyMs = 300 }: Latency = {}): PlacementService {
  // A copy, so that each service starts from the same runs.
  let runs = [...MOCK_RUNS];
  /** The run whose level the learner holds. */
  let levelRun: PlacementRun | undefined;
  // Separates a repeated request for the same result from a new test.
  let hasNewAnswers = false;
  let last: PlacementOutcome | undefined;
  let series: ReturnType<typeof startSeries> | undefined;
  let lastFour: FourSkillsOutcome | null = null;

  // The operation runs after the wait, so it sees the state as it is then. Each one is
  // synchronous, so two calls can't interleave halfway.
  const slowly =
    <Given extends unknown[], Answer>(operation: (...given: Given) => Answer) =>
    async (...given: Given) => {
      await delay(latencyMs);
      return operation(...given);
    };

  function testLevel(): LearnerLevel | null {
    // The self-report counts only until a result has been applied.
    const level = levelRun?.level ?? getSelfReport();
    // Level 0 can be reported, but its tests are those of level 1.
    return level === 0 ? 1 : level;
  }

  const form = (): PlacementForm => ({
    attempt: runs.filter(({ kind }) => kind !== 'skipped').length,
    testLevel: testLevel(),
    earlyExitAfter: 2,
    sentences: PLACEMENT_SENTENCES,
    listenPick: MOCK_LISTEN_PICK,
    questions: MOCK_QUESTIONS,
    done: [],
  });

  function grade(): PlacementOutcome {
    // No held run means a first test, whatever past runs are listed.
    if (!levelRun) return testLevel() === 1 ? MOCK_OUTCOME_FOUNDATION : MOCK_OUTCOME_CORE;
    const { listening, speaking, level, vocabEst, at } = levelRun;
    // Taken from the held run, so a retake that was never applied doesn't count as the previous
    // result.
    const previous = { listening, speaking, level, vocabEst, at };
    return {
      ...MOCK_OUTCOME_CORE,
      speaking: 'B1',
      level: 3,
      kind: 'retake',
      change: 'higher',
      applied: false,
      previous,
    };
  }

  function outcome(): PlacementOutcome {
    // Asking again without new answers returns the same object and adds no run.
    if (last && !hasNewAnswers) return last;
    // With four runs listed the next is "mock-run-5".
    last = { ...grade(), runId: `mock-run-${runs.length + 1}` };
    const { runId: id, kind, listening, speaking, earlyExit, level, vocabEst, applied } = last;
    const at = new Date().toISOString();
    // testLevel() must be read before `levelRun` changes below, so that the run records the level
    // it was taken at.
    const run = { id, at, kind, listening, speaking, earlyExit, level, vocabEst, testLevel: testLevel(), applied };
    runs = [run, ...runs];
    // A retake arrives unapplied and leaves the level alone until apply is called.
    if (applied) levelRun = run;
    hasNewAnswers = false;
    return last;
  }

  function noteAnswer() {
    hasNewAnswers = true;
  }

  return {
    submit: slowly(noteAnswer),
    submitPick: slowly(noteAnswer),
    submitAnswer: slowly(noteAnswer),
    submitRead: slowly(() => {
      noteAnswer();
      return { earlyExit: false };
    }),
    form: slowly(form),
    outcome: slowly(outcome),
    result: slowly(() => legacyResult(outcome())),
    runs: slowly(() => runs),
    history: slowly(() =>
      runs.map(({ id, at, kind, listening, speaking, earlyExit }) => ({
        id,
        at,
        kind,
        listening,
        speaking,
        earlyExit,
      })),
    ),
    skip: slowly(() => {
      const id = `mock-skip-${runs.length + 1}`;
      // The level is the raw self-report, so a 0 stays 0 here, unlike in testLevel().
      runs = [{ ...SKIPPED_RUN, id, at: new Date().toISOString(), level: getSelfReport() }, ...runs];
    }),
    apply: slowly((runId: string) => {
      runs = runs.map((run) => (run.id === runId ? { ...run, applied: true } : run));
      // An unknown id changes no level.
      levelRun = runs.find(({ id }) => id === runId) ?? levelRun;
      // For a run other than the latest, the core outcome under that id becomes the latest one.
      last = last?.runId === runId ? { ...last, applied: true } : { ...MOCK_OUTCOME_CORE, runId };
      return last;
    }),
    formFour: slowly(() => {
      if (!hasFourSkills()) return { form: form(), path: null };
      // An unfinished series is resumed, so reopening the form keeps its answers. A finished one
      // is replaced, starting at the present level.
      if (!series || series.isComplete()) series = startSeries(testLevel());
      const writing = { done: series.isWritten(), prompt: MOCK_WRITING_PROMPT };
      return { form: form(), path: { parts: fourParts(testLevel()), reading: series.reading(), writing } };
    }),
    answerReading: slowly((itemId: string, choice: string) => {
      if (!series) throw new ServiceError('not_found');
      return series.answer(itemId, choice);
    }),
    submitWriting: slowly((_promptId: string, text: string | null) => series?.write(text)),
    outcomeFour: slowly(() => {
      if (!hasFourSkills()) return { outcome: outcome(), four: null };
      // Checked before outcome() is called, since that would already record a run.
      if (series && !series.isComplete()) throw new ServiceError('not_found');
      const graded = outcome();
      // Kept because the series is dropped next: a repeated call returns this same result, and the
      // next formFour starts afresh.
      lastFour = series?.result(graded) ?? lastFour;
      series = undefined;
      return { outcome: graded, four: lastFour };
    }),
  };
}
