/*
 * Checks the exam service against a local gateway in two ways. The table given to `testCalls`
 * pairs a method call with the request it must send, the answer that comes back, and the record or
 * error code that the caller must get. The `waits` block then looks at what the table can't show:
 * how long a call may take and whether a lost one is sent again. The constants at the top hold the
 * same data in wire form and in app form, and rows spread them in.
 */
import { applyRemoteConfig } from '@/core/remote-config';
import { type Gateway, startGateway, TAKE, testCalls, testContext } from '../testing';
import { createHttpExam, type ExamService } from './exam';
import { DEFAULT_EXAM_PROFILE, type ExamGoal } from './exam.records';

/**
 * Spread into each row whose method gives back an attempt. The two halves differ only in `item_id`
 * and `itemId`, which is the renaming under test.
 */
const attempt = {
  answer: { id: 'a1', kind: 'lesson', item_id: 'i1', title: 'T', status: 'open', sections: [], result: null },
  record: { id: 'a1', kind: 'lesson', itemId: 'i1', title: 'T', status: 'open', sections: [], result: null },
};
const section = '/v1/exams/e1/attempts/a1/sections/s1';
/**
 * The answer has no `audio_url`, so these rows also show that a missing sound reads as null.
 */
const voiceLine = { answer: { text: 'Hi' }, record: { audioUrl: null, text: 'Hi' } };

/**
 * Uses the less usual values on purpose of coverage: a text for `declaredBand`, where a number is
 * also allowed, and a null `floor`, which must survive the trip.
 */
const goal: ExamGoal = {
  variant: 'general',
  targetBand: 6.5,
  floor: null,
  minutesPerDay: 30,
  startMode: 'band',
  declaredBand: 'below_2',
  focusSkill: 'writing',
};
/**
 * Serves as both the body sent and the answer received, so one row covers `goalBody` and
 * `goalResponse` and would show a field that only one of them knows.
 */
const goalOnWire = {
  variant: 'general',
  target_band: 6.5,
  floor: null,
  minutes_per_day: 30,
  start_mode: 'band',
  declared_band: 'below_2',
  focus_skill: 'writing',
};
/**
 * These fields have the same names on both sides. The date doesn't, so rows add it as `taken_on`
 * or `takenOn`.
 */
const realScore = { variant: 'general', bands: { reading: 6 }, overall: null };

testCalls('exam', createHttpExam, [
  {
    name: 'lists the exams',
    call: (exam) => exam.list(),
    request: { method: 'GET', path: '/v1/exams' },
    answer: { exams: [{ id: 'e1', name: 'Exam', variants: ['general'] }] },
    record: [{ id: 'e1', name: 'Exam', variants: ['general'] }],
  },
  {
    name: 'falls back on the usual profile when an exam has none',
    // The fallback needs the code `not_found` in the body; the next row has the same status
    // without it.
    call: (exam) => exam.profile('e1'),
    request: { method: 'GET', path: '/v1/exams/e1/profile' },
    status: 404,
    answer: { error: { code: 'not_found' } },
    record: DEFAULT_EXAM_PROFILE,
  },
  {
    name: 'reports a profile that could not be read',
    // Also a 404, but its body is no error record, so the caller gets `server_error`. A fallback
    // on the status alone would hide this behind the default profile.
    call: (exam) => exam.profile('e1'),
    request: { method: 'GET', path: '/v1/exams/e1/profile' },
    status: 404,
    answer: 'gone',
    fails: 'server_error',
  },
  {
    name: 'saves the goal',
    call: (exam) => exam.saveGoal('e1', goal),
    request: { method: 'PUT', path: '/v1/exams/e1/goal', body: goalOnWire },
    answer: goalOnWire,
    record: goal,
  },
  {
    name: 'keeps an id in its place in the path',
    // The slash and the question mark must arrive as `%2F` and `%3F`, or the id would add a path
    // segment and start a query. The answer lacks `teach`, hence `bad_response`; the path is
    // checked all the same.
    call: (exam) => exam.lesson('e1', 'a/b?c'),
    request: { method: 'GET', path: '/v1/exams/e1/lessons/a%2Fb%3Fc' },
    answer: { item_id: 'a/b?c', skill: 'mixed', title: 'T', minutes: 5 },
    fails: 'bad_response',
  },
  {
    name: 'resumes an attempt',
    // `restart: false` must not appear in the body at all.
    call: (exam) => exam.startAttempt('e1', 'i1', { restart: false }),
    request: { method: 'POST', path: '/v1/exams/e1/attempts', body: { item_id: 'i1' } },
    ...attempt,
  },
  {
    name: 'starts an attempt over',
    call: (exam) => exam.startAttempt('e1', 'i1', { restart: true }),
    request: { method: 'POST', path: '/v1/exams/e1/attempts', body: { item_id: 'i1', restart: true } },
    ...attempt,
  },
  {
    name: 'saves only what a draft names',
    // A null `cursor` is sent, while `answers`, `flagged` and `texts`, which the draft doesn't
    // name, stay out of the body.
    call: (exam) => exam.saveDraft('e1', 'a1', 's1', { cursor: null, activeS: 12, savedAt: '2026-01-01T00:00:00Z' }),
    request: {
      method: 'PUT',
      path: `${section}/draft`,
      body: { cursor: null, active_s: 12, saved_at: '2026-01-01T00:00:00Z' },
    },
    answer: { saved: true },
    record: { saved: true },
  },
  {
    name: 'submits answers',
    call: (exam) => exam.submitAnswers('e1', 'a1', 's1', { 1: 'A' }),
    request: { method: 'POST', path: `${section}/answers`, body: { answers: { 1: 'A' } } },
    ...attempt,
  },
  {
    name: 'submits a text',
    call: (exam) => exam.submitWriting('e1', 'a1', 's1', 't1', 'Dear'),
    request: { method: 'POST', path: `${section}/writing`, body: { task_id: 't1', text: 'Dear' } },
    ...attempt,
  },
  {
    name: 'submits a rewritten text',
    // Differs from a first submission only in `rewrite_of`, which carries the id of the attempt in
    // the path.
    call: (exam) => exam.rewriteWriting('e1', 'a1', 's1', 't1', 'Dear'),
    request: { method: 'POST', path: `${section}/writing`, body: { task_id: 't1', text: 'Dear', rewrite_of: 'a1' } },
    ...attempt,
  },
  {
    name: 'uploads a spoken answer',
    call: (exam) => exam.uploadSpeaking('e1', 'a1', 's1', 'q1', TAKE),
    request: { method: 'POST', path: `${section}/speaking`, form: { question_id: 'q1' } },
    answer: { question_id: 'q1', transcript: 'yes', seconds: 2 },
    record: { questionId: 'q1', transcript: 'yes', seconds: 2 },
  },
  {
    name: 'keeps back a take without a file',
    // The row names no request: the call fails while the form is being built.
    call: (exam) => exam.uploadSpeaking('e1', 'a1', 's1', 'q1', { ...TAKE, uri: null }),
    fails: 'validation_error',
  },
  {
    name: 'has speech graded',
    call: (exam) => exam.gradeSpeaking('e1', 'a1', 's1'),
    request: { method: 'POST', path: `${section}/grade`, body: {} },
    ...attempt,
  },
  {
    name: 'saves a choice',
    call: (exam) => exam.saveChoice('e1', 'a1', 's1', 'g1', 't2'),
    request: { method: 'PUT', path: `${section}/choice`, body: { group: 'g1', pick: 't2' } },
    ...attempt,
  },
  {
    name: 'finishes an attempt',
    call: (exam) => exam.finish('e1', 'a1'),
    request: { method: 'POST', path: '/v1/exams/e1/attempts/a1/finish', body: {} },
    ...attempt,
  },
  {
    name: 'finds the sound of a line',
    call: (exam) => exam.lineAudio('e1', 'a1', 's1', 'p1', 3),
    request: { method: 'GET', path: `${section}/lines/p1/3/audio` },
    ...voiceLine,
  },
  {
    name: 'finds the sound of a question',
    call: (exam) => exam.speakingAudio('e1', 'a1', 's1', 'q1', false),
    request: { method: 'GET', path: `${section}/speaking/q1/audio` },
    ...voiceLine,
  },
  {
    name: 'replays a question',
    // The number 1 in the code arrives as the text "1", as query values are text.
    call: (exam) => exam.speakingAudio('e1', 'a1', 's1', 'q1', true),
    request: { method: 'GET', path: `${section}/speaking/q1/audio`, query: { replay: '1' } },
    ...voiceLine,
  },
  {
    name: 'adds a real score',
    // The answer wraps the score in `score`, and the caller gets it unwrapped.
    call: (exam) => exam.addRealScore('e1', { ...realScore, takenOn: '2026-01-01' }),
    request: { method: 'POST', path: '/v1/exams/e1/real-scores', body: { ...realScore, taken_on: '2026-01-01' } },
    answer: { score: { id: 'r1', ...realScore, taken_on: '2026-01-01' } },
    record: { id: 'r1', ...realScore, takenOn: '2026-01-01' },
  },
  {
    name: 'removes a real score',
    // The answer's content is ignored: even `deleted: false` resolves to undefined.
    call: (exam) => exam.removeRealScore('e1', 'r1'),
    request: { method: 'DELETE', path: '/v1/exams/e1/real-scores/r1' },
    answer: { deleted: false },
    record: undefined,
  },
  {
    name: 'reads an empty week',
    // Null and empty lists are valid here and must come through as they are, not as missing
    // fields.
    call: (exam) => exam.weekPlan('e1'),
    request: { method: 'GET', path: '/v1/exams/e1/week' },
    answer: {
      week_of: '2026-01-05',
      step: null,
      minutes_per_day: 30,
      budget_minutes: 150,
      focus_skill: null,
      items: [],
      changes: [],
      mock: null,
    },
    record: {
      weekOf: '2026-01-05',
      step: null,
      minutesPerDay: 30,
      budgetMinutes: 150,
      focusSkill: null,
      items: [],
      changes: [],
      mock: null,
    },
  },
]);

describe('waits', () => {
  let gateway: Gateway;
  beforeAll(async () => {
    // One answer serves all calls of this block, so it joins the fields of an attempt with those
    // of an uploaded take.
    gateway = await startGateway(() => ({
      json: { ...attempt.answer, question_id: 'q1', transcript: '', seconds: 0 },
    }));
  });
  beforeEach(() => gateway.reset());
  afterEach(() => {
    jest.restoreAllMocks();
    // Takes back the timeout that a test has set, so that it doesn't carry over into the next one.
    applyRemoteConfig({});
  });
  afterAll(() => gateway.close());

  it.each<[string, number, (exam: ExamService) => Promise<unknown>]>([
    ['a graded text', 180_000, (exam) => exam.submitWriting('e1', 'a1', 's1', 't1', 'Dear')],
    ['a rewritten text', 180_000, (exam) => exam.rewriteWriting('e1', 'a1', 's1', 't1', 'Dear')],
    ['a spoken answer', 180_000, (exam) => exam.uploadSpeaking('e1', 'a1', 's1', 'q1', TAKE)],
    ['graded speech', 180_000, (exam) => exam.gradeSpeaking('e1', 'a1', 's1')],
    ['the result', 33_000, (exam) => exam.finish('e1', 'a1')],
    ['the sound of a line', 33_000, (exam) => exam.lineAudio('e1', 'a1', 's1', 'p1', 0)],
    ['the sound of a question', 33_000, (exam) => exam.speakingAudio('e1', 'a1', 's1', 'q1')],
  ])('for %s up to %d ms', async (_what, ms, call) => {
    // An unusual number shows that the slow calls read the configured timeout, while the graded
    // ones keep their 180,000 ms despite it.
    applyRemoteConfig({ http_slow_timeout_ms: 33_000 });
    // The spy must be in place before the call. It still runs the real timer, so the request goes
    // through as usual.
    const timers = jest.spyOn(globalThis, 'setTimeout');
    await call(createHttpExam(testContext(gateway)));
    // Other code may set timers too, so it is enough that one of them has this delay.
    expect(timers.mock.calls.map(([, delay]) => delay)).toContain(ms);
  });

  it.each([
    ['asks again for a first reading that got lost', false, 2],
    ['never spends a second replay by itself', true, 1],
  ])('%s', async (_case, replay, sent) => {
    // Two drops are queued so that the second try of a first reading fails as well. That gives 2
    // requests and then a `network` error; a replay must stop after 1.
    gateway.answer({ drop: true }, { drop: true });
    const heard = createHttpExam(testContext(gateway)).speakingAudio('e1', 'a1', 's1', 'q1', replay);
    // Waiting for the failure first makes sure that the count below includes any second try.
    await expect(heard).rejects.toMatchObject({ code: 'network' });
    expect(gateway.requests).toHaveLength(sent);
  });
});
