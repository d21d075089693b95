/*
 * Runs the HTTP conversation service against a gateway that the tests start, and checks both
 * directions of the traffic. In the first table, each row makes one call and names the request it
 * has to produce, along with the gateway's answer and the record or error code that the caller
 * then gets. The second table looks only at how long a call is prepared to wait. Answers are in
 * the wire's snake case and records in camel case, so a row also shows which values are filled in
 * when the gateway leaves them out.
 */
import { applyRemoteConfig } from '@/core/remote-config';
import { startGateway, TAKE, testCalls, testContext } from '../testing';
import { type ConversationService, createHttpConversation } from './conversation';

/**
 * One session as it is sent and as it is read. The answer has no mode, elapsed time, pending turn,
 * scaffold or target words, so the record shows what stands in for each. Rows that ask for floor 2
 * still get floor 1 back, because the record follows the answer and not the request.
 */
const session = {
  answer: {
    session_id: 's1',
    scenario_id: 'cafe',
    level: 1,
    persona: { name: 'Ann', role_id: 'waiter' },
    floor: 1,
    history: [],
  },
  record: {
    sessionId: 's1',
    scenarioId: 'cafe',
    mode: 'scenario',
    level: 1,
    persona: { name: 'Ann', roleId: 'waiter' },
    floor: 1,
    elapsedSeconds: 0,
    history: [],
    pending: null,
    scaffold: false,
    targetWords: [],
  },
};
const suggestion = { text: 'Tea, please', explanation: 'Gọi trà' };
/**
 * The suggestion is shared by both sides because its keys are spelled the same in either form.
 */
const rescue = {
  answer: { kind: 'rescue', rescue: { detected_language: 'vi', heard_text: 'trà', suggestion } },
  record: { kind: 'rescue', rescue: { detectedLanguage: 'vi', heardText: 'trà', suggestion } },
};

testCalls('conversation', createHttpConversation, [
  {
    name: "starts one of the learner's own scenarios",
    // The custom flag is looked at before the mode, so the id goes out as a custom scenario
    // although the mode is free, and the floor is dropped.
    call: (conversation) => conversation.start('c1', { custom: true, mode: 'free', floor: 2 }),
    request: { method: 'POST', path: '/v1/conversations', body: { custom_scenario_id: 'c1' } },
    ...session,
  },
  {
    name: 'starts a free talk',
    // Neither the floor nor the locale may show up in the body of a free talk.
    call: (conversation) => conversation.start('food', { mode: 'free', floor: 2, uiLocale: 'vi' }),
    request: { method: 'POST', path: '/v1/conversations', body: { topic_id: 'food' } },
    ...session,
  },
  {
    name: 'starts a scenario on the floor that was chosen',
    call: (conversation) => conversation.start('cafe', { floor: 2 }),
    request: { method: 'POST', path: '/v1/conversations', body: { scenario_id: 'cafe', floor: 2 } },
    ...session,
  },
  {
    name: 'starts a scenario without a floor',
    // Floor 0 counts as no floor, so the key is missing from the body instead of being sent as 0.
    call: (conversation) => conversation.start('cafe', { floor: 0 }),
    request: { method: 'POST', path: '/v1/conversations', body: { scenario_id: 'cafe' } },
    ...session,
  },
  {
    name: 'sends a turn',
    call: (conversation) => conversation.submitTurn('s1', TAKE, { requestId: 'request-1' }, 'l1'),
    request: {
      method: 'POST',
      path: '/v1/conversations/s1/turns',
      headers: { 'x-request-id': 'request-1' },
      form: { spoken: 'l1' },
    },
    ...rescue,
  },
  {
    name: 'sends a turn of which nothing more is known',
    // Without send options there is no request id header, and without a spoken language the form
    // has no such field.
    call: (conversation) => conversation.submitTurn('s1', TAKE),
    request: {
      method: 'POST',
      path: '/v1/conversations/s1/turns',
      headers: { 'x-request-id': undefined },
      form: {},
    },
    ...rescue,
  },
  {
    name: 'ends a session',
    // The slash and the space have to be escaped, or the id would break into two path segments.
    // The locale is accepted but not sent, and an empty object is not a valid summary.
    call: (conversation) => conversation.end('a/b c', 'vi'),
    request: { method: 'POST', path: '/v1/conversations/a%2Fb%20c/end', body: {} },
    answer: {},
    fails: 'bad_response',
  },
  {
    name: 'suggests replies',
    // A missing length is read as medium, and an empty audio address is left out of the record.
    call: (conversation) => conversation.suggestions('s1'),
    request: { method: 'POST', path: '/v1/conversations/s1/suggestions', body: {} },
    answer: { suggestions: [{ text: 'Tea', gloss: 'Trà', audio_url: '' }] },
    record: [{ length: 'medium', text: 'Tea', gloss: 'Trà' }],
  },
  {
    name: 'looks a word up',
    // The part of speech falls back to "other", while a missing sentence meaning or concept
    // becomes null.
    call: (conversation) => conversation.lookup('s1', 'ran', 'l1'),
    request: { method: 'POST', path: '/v1/conversations/s1/lookup', body: { word: 'ran', turn_id: 'l1' } },
    answer: { word: 'ran', lemma: 'run', ipa: null, meaning: 'chạy', audio_url: null, word_id: 'run' },
    record: {
      word: 'ran',
      lemma: 'run',
      ipa: null,
      pos: 'other',
      meaning: 'chạy',
      sentenceMeaning: null,
      audioUrl: null,
      wordId: 'run',
      concept: null,
    },
  },
  {
    name: 'names no line when there is none',
    // An empty line id is treated like a missing one, so no turn_id is sent.
    call: (conversation) => conversation.lookup('s1', 'ran', ''),
    request: { method: 'POST', path: '/v1/conversations/s1/lookup', body: { word: 'ran' } },
    answer: {},
    fails: 'bad_response',
  },
  {
    name: 'sends a piece of a live turn',
    // The live part is optional in the service type, hence the optional call; the async wrapper
    // makes the result a promise in either case.
    call: async (conversation) => conversation.live?.chunk('s1', 't1', 3, new Uint8Array([1, 2])),
    request: {
      method: 'POST',
      path: '/v1/conversations/s1/live/t1/chunks/3',
      headers: { 'content-type': 'application/octet-stream' },
      body: new Uint8Array([1, 2]),
    },
    status: 204,
    record: undefined,
  },
  {
    name: 'has heard nothing when the answer is empty',
    // A 204 has no body to read a text from, and the service turns that into null.
    call: async (conversation) => conversation.live?.heard('s1', 't1'),
    request: { method: 'GET', path: '/v1/conversations/s1/live/t1/heard' },
    status: 204,
    record: null,
  },
  {
    name: 'commits a live turn',
    call: async (conversation) =>
      conversation.live?.commit('s1', 't1', { chunks: 4, speechStartMs: 0, speechEndMs: 1800 }, 'request-1'),
    request: {
      method: 'POST',
      path: '/v1/conversations/s1/live/t1/commit',
      headers: { 'x-request-id': 'request-1' },
      body: { chunks: 4, speech_start_ms: 0, speech_end_ms: 1800 },
    },
    ...rescue,
  },
  {
    name: 'gives a live turn up',
    // The answer's body is ignored, so even a bare string does no harm.
    call: async (conversation) => conversation.live?.cancel('s1', 't1'),
    request: { method: 'DELETE', path: '/v1/conversations/s1/live/t1' },
    answer: 'whatever',
    record: undefined,
  },
]);

// Starting an ordinary scenario keeps the 10 second timeout; the other rows must pick up the slow
// timeout from the remote config.
it.each<[string, number, (conversation: ConversationService) => Promise<unknown> | undefined]>([
  ['a scenario', 10_000, (conversation) => conversation.start('cafe')],
  ["the learner's own scenario", 33_000, (conversation) => conversation.start('c1', { custom: true })],
  ['a live turn', 33_000, (conversation) => conversation.live?.commit('s1', 't1', { chunks: 1 }, 'request-1')],
  ['the summary', 33_000, (conversation) => conversation.end('s1')],
  ['suggestions', 33_000, (conversation) => conversation.suggestions('s1')],
])('waits for %s up to %d ms', async (_what, ms, call) => {
  // An immediate 500 ends each call at once, so the test reads the delay that was asked for and
  // never waits for it.
  const gateway = await startGateway(() => ({ status: 500 }));
  // The value differs from 10,000 so that the two timeouts can be told apart. It has to be applied
  // before the call, which reads it when it is made.
  applyRemoteConfig({ http_slow_timeout_ms: 33_000 });
  const timers = jest.spyOn(globalThis, 'setTimeout');
  await expect(call(createHttpConversation(testContext(gateway)))).rejects.toMatchObject({ code: 'server_error' });
  // Other timers may be set during the call, so it is enough that one of them has the expected
  // delay.
  expect(timers.mock.calls.map(([, delay]) => delay)).toContain(ms);
  // The spy and the remote config are global, so both are put back before the next row runs.
  timers.mockRestore();
  applyRemoteConfig({});
  await gateway.close();
});
