/*
 * Runs a whole spoken turn, from the recorder's callback through the listener and the turn cycle,
 * over HTTP to a local gateway that loses one chunk. Only the recorder, the speech model and the
 * gateway's answers are made up. The sound is fed in two parts, so that the text of the first
 * chunk can be seen before the turn ends. Afterwards the requests and the stored bytes show that
 * the repair filled the gap and the whole take was not needed.
 */
import { applyRemoteConfig } from '@/core/remote-config';
import { services } from '@/services';
import { createHttpConversation } from '@/services/http/conversation/conversation';
import { TAKE, testContext } from '@/services/http/testing/context';
import { type GatewayAnswer, type ReceivedRequest, startGateway } from '@/services/http/testing/gateway';
import type { OnLevel, RecorderService } from '@/sound/device.types';
import { createAutoListener } from '@/voice/listening/auto-listener';
import { preloadSilero } from '@/voice/listening/neural-stream';
import type { ConversationState } from '../conversation-state';
import { createTurnCycle } from '../turn-cycle';

// Stands in for the speech model: whatever is loud is speech.
jest.mock('@/platform/audio/vad-runner', () => ({
  vadModel: async () => 'model',
  vadRunner: () => ({
    load: async () => {},
    reset: () => {},
    // As fractions of full scale, the loud part of `SOUND` is at least 9000 / 32768, about 0.27,
    // and the quiet part at most 996 / 32768, about 0.03; the limit of 0.1 lies between them.
    run: (samples: Float32Array) => (samples.subarray(64).some((sample) => Math.abs(sample) > 0.1) ? 0.99 : 0.01),
  }),
}));

beforeAll(preloadSilero);

const SESSION = {
  session_id: 's1',
  scenario_id: 'hotel',
  level: 2,
  persona: { name: 'Anna', role_id: 'partner' },
  floor: 1,
  history: [],
  pending: null,
};
const REPLY = {
  kind: 'reply',
  learner: { id: 'u1', text: 'Two nights.' },
  ai: { id: 'a1', text: 'Lovely.' },
  voice: 'ai',
  done: false,
};

/** A second of quiet, two of speech and two of quiet, in which no chunk is like another. */
const SOUND = Buffer.from(
  Int16Array.from({ length: 5 * 16_000 }, (_, at) => (at % 997) + (at >= 16_000 && at < 48_000 ? 9000 : 0)).buffer,
);

/** Says yes to chunk 2 and loses it all the same, the first time. */
function forgetfulGateway() {
  const stored = new Map<number, Buffer>();
  let hasLost = false;

  function respond({ path, bytes, json }: ReceivedRequest): GatewayAnswer {
    // Takes the step and the chunk number from the end of a live path. Any other request is
    // answered with the session.
    const [, step, n] = /live\/\w+\/(\w+)\/?(\d*)$/.exec(path) ?? [];
    if (step === undefined) return { json: SESSION };
    if (step === 'heard') return { json: { text: 'Two nights.' } };
    if (step === 'chunks') {
      // The loss is silent: the sender gets the same 204 as for a stored chunk, and learns of it
      // only from the answer to the commit.
      if (n === '2' && !hasLost) hasLost = true;
      else stored.set(Number(n), bytes);
      return n === '0' ? { json: { text: 'Two' } } : { status: 204 };
    }
    // Compares the count in the commit with what is stored. A commit that overtakes its chunks
    // gets those still on their way listed too.
    const missing = [...Array((json as { chunks: number }).chunks).keys()].filter((number) => !stored.has(number));
    if (missing.length === 0) return { json: REPLY };
    return {
      status: 422,
      json: { error: { code: 'validation_error', params: { reason: 'chunks_missing', missing } } },
    };
  }

  // A Map keeps the order of arrival, and chunk 2 is stored late, so the bytes are sorted by chunk
  // number first.
  const sound = () => Buffer.concat([...stored].sort(([one], [other]) => one - other).map(([, bytes]) => bytes));
  return { respond, sound };
}

/**
 * Polls in real time, since real connections are in play. It has no limit of its own: a condition
 * that never holds ends with the test's timeout.
 */
const until = async (holds: () => unknown) => {
  while (!holds()) await new Promise((resolve) => setTimeout(resolve, 5));
};

it('uploads a turn over a real connection while it is spoken, and makes up for a chunk that the gateway lost', async () => {
  const server = forgetfulGateway();
  const gateway = await startGateway(server.respond);
  const requestsFor = (step: string) => gateway.requests.filter(({ path }) => path.includes(step));
  services.conversation = createHttpConversation(testContext(gateway));
  applyRemoteConfig({ conversation: { live_upload: true, live_text: 'during' } });

  const states: ConversationState[] = [];
  const onReply = jest.fn();
  const cycle = createTurnCycle({ onChange: (state) => states.push(state), onOpening: () => {}, onReply });
  let hear: OnLevel | undefined;
  let isWaiting = false;
  // Keeps the callback that the listener hands over at the start, so that the test decides when
  // sound arrives.
  const recorder: RecorderService = {
    start: async (onLevel) => {
      hear = onLevel;
    },
    stop: async () => TAKE,
    cancel: async () => {},
  };
  const listener = createAutoListener(
    {
      ...{ recorder, maxMs: 30_000, maxSpeechMs: 15_000, noSpeechMs: 8000, endSilenceMs: 900 },
      ...{ marginDb: 12, minSpeechMs: 200, live: cycle.makeLiveTurn },
      onComplete: (_durationMs, take, finishedAt, live) => cycle.submit(take, finishedAt, live),
      onNoSpeech: cycle.noteSilence,
      onBadTake: cycle.noteBadTake,
      onError: cycle.noteRecorderError,
    },
    ({ state }) => {
      isWaiting = state === 'waiting';
    },
  );
  // Level and decibels are the same for loud and quiet pieces, so only the samples tell speech
  // from silence.
  const speak = (fromMs: number, toMs: number) => {
    for (let ms = fromMs; ms < toMs; ms += 100) hear?.(0.5, -30, SOUND.subarray(ms * 32, (ms + 100) * 32), 16_000);
  };

  try {
    await cycle.start('hotel', {});
    listener.open();
    await until(() => isWaiting);
    // Stops in the middle of the speech, which lasts from 1000 to 3000 ms. The text "Two" must
    // arrive while no commit has gone out.
    speak(0, 2500);
    await until(() => states.at(-1)?.heard?.text === 'Two');
    expect(requestsFor('commit')).toHaveLength(0);
    speak(2500, 5000);
    // Waits for a failure as well, so that a failed turn shows in the checks below and not as a
    // timeout.
    await until(() => onReply.mock.calls.length > 0 || states.at(-1)?.failed);

    expect(states.at(-1)?.lines.map(({ text }) => text)).toEqual(['Two nights.', 'Lovely.']);
    // Chunk 2 went out twice, once lost and once for the repair, and the whole take was never
    // posted.
    expect([requestsFor('chunks/2').length, requestsFor('/turns').length]).toEqual([2, 0]);
    const [first, second] = requestsFor('commit');
    // The repeated commit has the same body and request id, so that the gateway counts the turn
    // once.
    expect(second).toMatchObject({ json: first?.json, headers: { 'x-request-id': first?.headers['x-request-id'] } });
    // The model heard speech from its frame at 992 ms on; the upload begins 400 ms before and lacks no byte.
    expect(first?.json).toMatchObject({ speech_start_ms: 400, speech_end_ms: expect.closeTo(2400, -2) });
    const received = server.sound();
    // From 592 ms this reaches beyond 3892: the speech ends at 3000, and nearly all of the 900 ms
    // of silence that close the turn are uploaded too.
    expect(received.length).toBeGreaterThan(3300 * 32);
    expect(received.equals(SOUND.subarray(592 * 32, 592 * 32 + received.length))).toBe(true);
  } finally {
    listener.drop();
    await gateway.close();
  }
});
