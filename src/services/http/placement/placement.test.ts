/*
 * Runs the placement service against a test gateway and checks both directions of its calls. Each
 * row of the table gives a call, the request it should send, the gateway's answer, and the record
 * or error code that should come out. The constants mostly come in pairs: what the gateway sends,
 * and the same data with `Read` in its name as the app should see it. Answers leave out optional
 * members on purpose of showing their fallbacks in the expected records.
 */
import * as v from 'valibot';
import { startGateway, TAKE, testCalls, testContext } from '../testing';
import { createHttpPlacement } from './placement';
import { placementResultResponse } from './placement.records';

/**
 * Four choices, since the schema accepts no other number. The keys are spelled alike on both
 * sides, so `formRead` can spread this object too.
 */
const pick = { id: 'k1', text: 'a cat', choices: ['cat', 'dog', 'cow', 'hen'] };
const form = {
  attempt: 0,
  sentences: [{ id: 's1', text: 'Hello.', max_seconds: 6 }],
  listen_pick: { items: [pick] },
  questions: [{ id: 'q1', text: 'How are you?', max_seconds: 30 }],
};
/**
 * Has more members than `form`: `testLevel`, `earlyExitAfter`, `done`, `audioUrl` and `images`
 * come from the schema's fallbacks. Changing a fallback there means changing it here.
 */
const formRead = {
  attempt: 0,
  testLevel: null,
  earlyExitAfter: 2,
  sentences: [{ id: 's1', text: 'Hello.', maxSeconds: 6 }],
  listenPick: [{ ...pick, audioUrl: null, images: {} }],
  questions: [{ id: 'q1', text: 'How are you?', maxSeconds: 30 }],
  done: [],
};
/**
 * Serves as answer and as expected record, because none of its keys gets renamed. Two options are
 * the fewest the schema takes.
 */
const reading = {
  index: 1,
  total: 6,
  done: false,
  item: {
    id: 'r1',
    passage: null,
    stem: 'Who?',
    options: [
      { id: 'a', text: 'Lan' },
      { id: 'b', text: 'Minh' },
    ],
  },
};
/**
 * Holds only the keys that stay the same; the limits are added in snake_case for the answer and in
 * camelCase for the record.
 */
const prompt = { id: 'w1', prompt: 'Write about your day.' };
/**
 * `speak` isn't a part the schema knows, so three parts are sent and two are expected back.
 */
const path = {
  parts: ['listen', 'speak', 'reading'],
  reading,
  writing: { done: false, prompt: { ...prompt, min_sentences: 2, max_sentences: 4, max_chars: 400 } },
};

/**
 * `sing` is an unknown goal and should vanish from `outcomeRead`.
 */
const outcome = { listening: null, speaking: 'A2', goals: ['greetSelf', 'sing', 'finalSounds'], weak_phonemes: ['θ'] };
const outcomeRead = {
  runId: '',
  listening: null,
  speaking: 'A2',
  goals: ['greetSelf', 'finalSounds'],
  weakPhonemes: ['θ'],
  earlyExit: false,
  level: null,
  track: null,
  vocabEst: null,
  kind: 'full',
  change: 'first',
  applied: true,
  previous: null,
};
/**
 * Spread into the answer and into the expected `four`, where `stageInfo`, `priorityInfo` and
 * `writingGraded` join it.
 */
const four = {
  stage: 'st1',
  cefr: { listening: 'A1', speaking: null, reading: 'A2', writing: null },
  priorities: ['m1'],
};
const run = { id: 'n1', at: '2026-03-02T08:00:00Z', kind: 'skipped', listening: null, speaking: null };

const getForm = { method: 'GET', path: '/v1/placement/form' } as const;
const getResult = { method: 'GET', path: '/v1/placement/result' } as const;
const getHistory = { method: 'GET', path: '/v1/placement/history' } as const;
/**
 * Spoken answers and picks all go to this one address; the form fields tell them apart.
 */
const postAnswer = { method: 'POST', path: '/v1/placement/answers' } as const;

testCalls('placement', createHttpPlacement, [
  {
    name: 'loads the shorter form',
    call: (placement) => placement.form(),
    request: getForm,
    answer: form,
    record: formRead,
  },
  {
    name: 'loads the form with reading and writing for a beginner',
    // Level 0 has to arrive as `'0'` and not be dropped as if no level had been given.
    call: (placement) => placement.formFour(0),
    request: { ...getForm, query: { self_report: '0', skills: '4' } },
    answer: { ...form, path },
    record: {
      form: formRead,
      path: {
        parts: ['listen', 'reading'],
        reading,
        writing: { done: false, prompt: { ...prompt, hint: null, minSentences: 2, maxSentences: 4, maxChars: 400 } },
      },
    },
  },
  {
    name: 'makes do with the shorter form',
    // Without a self report the query carries `skills` alone, and a form without `path` is still a
    // good answer.
    call: (placement) => placement.formFour(),
    request: { ...getForm, query: { skills: '4' } },
    answer: form,
    record: { form: formRead, path: null },
  },
  {
    name: 'refuses null in place of reading and writing',
    // Only a missing `path` means the shorter form; an explicit null is a broken answer.
    call: (placement) => placement.formFour(),
    request: { ...getForm, query: { skills: '4' } },
    answer: { ...form, path: null },
    fails: 'bad_response',
  },
  {
    name: 'refuses a question with more time than a take has',
    // One second over the limit of 30 is enough to refuse the form.
    call: (placement) => placement.form(3),
    request: { ...getForm, query: { self_report: '3' } },
    answer: { ...form, questions: [{ id: 'q1', text: 'Why?', max_seconds: 31 }] },
    fails: 'bad_response',
  },
  {
    name: 'sends a sentence read aloud',
    call: (placement) => placement.submitRead('s1', TAKE),
    request: { ...postAnswer, form: { kind: 'read_aloud', sentence_id: 's1' } },
    answer: {},
    record: { earlyExit: false },
  },
  {
    name: 'sends a sentence read aloud in the older way',
    // No `kind` field here, and the answer's body isn't read, unlike `submitRead`.
    call: (placement) => placement.submit('s1', TAKE),
    request: { ...postAnswer, form: { sentence_id: 's1' } },
    record: undefined,
  },
  {
    name: 'sends a spoken answer, and says when it could not be heard',
    // The code in the error body is what the caller gets as the failure.
    call: (placement) => placement.submitAnswer('q1', TAKE),
    request: { ...postAnswer, form: { kind: 'answer', question_id: 'q1' } },
    status: 422,
    answer: { error: { code: 'audio_quality' } },
    fails: 'audio_quality',
  },
  {
    name: 'sends a reading answer',
    call: (placement) => placement.answerReading('r1', 'b'),
    request: { method: 'POST', path: '/v1/placement/reading', body: { item_id: 'r1', choice: 'b' } },
    answer: { ...reading, done: true, item: null },
    record: { ...reading, done: true, item: null },
  },
  {
    name: 'sends an empty text as a text',
    // An empty string isn't null, so it must not turn into a skip.
    call: (placement) => placement.submitWriting('w1', ''),
    request: { method: 'POST', path: '/v1/placement/writing', body: { prompt_id: 'w1', text: '' } },
    record: undefined,
  },
  {
    name: 'skips the writing part',
    call: (placement) => placement.submitWriting('w1', null),
    request: { method: 'POST', path: '/v1/placement/writing', body: { prompt_id: 'w1', skip: true } },
    record: undefined,
  },
  {
    name: 'skips the test',
    call: (placement) => placement.skip('later'),
    request: { method: 'POST', path: '/v1/placement/skip', body: { reason: 'later' } },
    record: undefined,
  },
  {
    name: 'loads an outcome',
    call: (placement) => placement.outcome(),
    request: getResult,
    answer: outcome,
    record: outcomeRead,
  },
  {
    name: 'tells the outcome in its older form',
    // Listening is null and takes over the speaking level, A2. `sing` is dropped by the schema and
    // `greetSelf` by `legacyResult`, which leaves `finalSounds`. Level 0 stays, and a false
    // `earlyExit` leaves no key behind.
    call: (placement) => placement.result(),
    request: getResult,
    answer: { ...outcome, level: 0 },
    record: { listening: 'A2', speaking: 'A2', goals: ['finalSounds'], weakPhonemes: ['θ'], level: 0 },
  },
  {
    name: 'loads an outcome for four skills',
    // The inner `path` has no priorities and its stage no summary, so both show their fallbacks.
    call: (placement) => placement.outcomeFour(),
    request: getResult,
    answer: {
      ...outcome,
      ...four,
      path: { stage: { id: 'st1', title: 'Start', cefr_from: 'C1', cefr_to: 'C2' }, writing_graded: 'ai' },
    },
    record: {
      outcome: outcomeRead,
      four: {
        ...four,
        stageInfo: { id: 'st1', title: 'Start', summary: '', cefrFrom: 'C1', cefrTo: 'C2' },
        priorityInfo: [],
        writingGraded: 'ai',
      },
    },
  },
  {
    name: 'loads an outcome for two skills, whose stage is of no use alone',
    // Without a `cefr` key the answer is read as one for two skills.
    call: (placement) => placement.outcomeFour(),
    request: getResult,
    answer: { ...outcome, stage: 'st1' },
    record: { outcome: outcomeRead, four: null },
  },
  {
    name: 'refuses an outcome without the levels that it announces',
    // The `cefr` key is present, so the schema for four skills applies and refuses the null
    // instead of falling back to `four: null`.
    call: (placement) => placement.outcomeFour(),
    request: getResult,
    answer: { ...outcome, ...four, cefr: null },
    fails: 'bad_response',
  },
  {
    name: 'puts a retake in force',
    // `previous` lacks `vocab_est`, which reads as null.
    call: (placement) => placement.apply('n1'),
    request: { method: 'POST', path: '/v1/placement/apply', body: { run_id: 'n1' } },
    answer: {
      ...outcome,
      run_id: 'n1',
      kind: 'retake',
      change: 'higher',
      previous: { listening: 'A1', speaking: null, level: 1, at: null },
    },
    record: {
      ...outcomeRead,
      runId: 'n1',
      kind: 'retake',
      change: 'higher',
      previous: { listening: 'A1', speaking: null, level: 1, vocabEst: null, at: null },
    },
  },
  {
    name: 'lists the runs',
    call: (placement) => placement.runs(),
    request: getHistory,
    answer: { items: [run] },
    record: [{ ...run, earlyExit: false, level: null, vocabEst: null, testLevel: null, applied: false }],
  },
  {
    name: 'lists the runs in short',
    // Same address as `runs`, but `level` is sent and must not show up in the short record.
    call: (placement) => placement.history(),
    request: getHistory,
    answer: { items: [{ ...run, early_exit: true, level: 2 }] },
    record: [{ ...run, earlyExit: true }],
  },
]);

// Parses with the schema directly, since `result` on the service goes through `legacyResult`
// instead. The schema keeps `greetSelf`, which `legacyResult` would remove.
it('reads a result in its older form', () => {
  const older = { listening: 'A1', speaking: 'A2', goals: ['greetSelf', 'other', 'askDirections'], weak_phonemes: [] };
  // `toStrictEqual` tells a missing key from one set to undefined, so `earlyExit` and `level` have
  // to be absent altogether.
  expect(v.parse(placementResultResponse, { ...older, early_exit: false, level: null })).toStrictEqual({
    listening: 'A1',
    speaking: 'A2',
    goals: ['greetSelf', 'askDirections'],
    weakPhonemes: [],
  });
});

it('sends a picked meaning as a form without sound', async () => {
  const gateway = await startGateway();
  await createHttpPlacement(testContext(gateway)).submitPick('k1', 'dont_know');
  // The array must match in length too, so this also proves that one pick makes one request.
  expect(gateway.requests).toMatchObject([
    { path: postAnswer.path, form: { kind: 'listen_pick', item_id: 'k1', choice: 'dont_know' }, files: {} },
  ]);
  await gateway.close();
});
