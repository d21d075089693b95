/*
 * Runs a journey against a school that already holds the answers of one hotel conversation,
 * session s1, and closes the school however the journey ends. The walk receives the school
 * together with the page, so it can replace answers before it opens the conversation and count
 * requests afterwards. The preset answers include none for a spoken turn; a walk that speaks adds
 * its own.
 */
import { join } from 'node:path';
import type { Page } from 'playwright-core';
import type { GatewayAnswer } from '@/services/http/testing/gateway';
import { type JourneyOptions, travel } from '../harness/journey';
import { comeBack } from '../harness/learner';
import { openSchool, type School } from '../harness/school';

export const TURNS = 'POST /v1/conversations/s1/turns';
const VOICE = 'http://gateway.test/voice.wav';

/**
 * The fields in more are spread last and win: { done: true } turns the default false into true.
 * Turn 1 gets the ids u1 and a1, which stay clear of the greeting a0.
 */
export const reply = (turn: number, said: string, answer: string, more: object = {}): GatewayAnswer => ({
  json: {
    kind: 'reply',
    learner: { id: `u${turn}`, text: said },
    ai: { id: `a${turn}`, text: answer, audio_url: VOICE },
    voice: 'ai',
    done: false,
    turn,
    ...more,
  },
});

const HOTEL: School['answers'] = {
  'GET /v1/config': { json: { version: '1', config: { voice: { auto_listen: true, no_speech_s: 4 } } } },
  'POST /v1/conversations': {
    json: {
      session_id: 's1',
      scenario_id: 'hotel',
      level: 2,
      persona: { name: 'Anna', role_id: 'checkInAgent' },
      floor: 1,
      turns: 0,
      max_turns: 3,
      history: [{ id: 'a0', speaker: 'ai', text: 'Welcome! Do you have a booking?', audio_url: VOICE }],
      pending: null,
      target_words: [{ word_id: 'w_room', text: 'room' }],
    },
  },
  'POST /v1/diagnostics/timing': { status: 204 },
  'POST /v1/conversations/s1/end': {
    json: { scenario_id: 'hotel', speaking_seconds: 65, rescue_count: 0, fixes: [], words: [], own_turns: 3 },
  },
};

type Walk = (journey: Parameters<Parameters<typeof travel>[2]>[0] & { school: School }) => Promise<void>;

/** A journey on the build for the gateway, whose receptionist listens hands-free. The microphone hears one sentence. */
export async function atTheHotel(name: string, options: JourneyOptions, walk: Walk) {
  const school = await openSchool();
  // The entries are shared between journeys, so a walk should replace a whole answer and not
  // change one in place.
  Object.assign(school.answers, HOTEL);
  try {
    // Options come last, so a journey can bring another sound than the sentence.
    await travel(name, { ...school.journey, sound: 'sentence.wav', ...options }, async (journey) => {
      await comeBack(journey.page);
      await journey.page.route(VOICE, (route) => route.fulfill({ path: join(__dirname, '..', 'sounds', 'noise.wav') }));
      await walk({ ...journey, school });
    });
  } finally {
    await school.close();
  }
}

export const requestsTo = ({ requests }: School, line: string) =>
  requests.filter(({ method, path }) => `${method} ${path}` === line);

/** Spoils the microphone from the start. Answers the function that mends it. */
export async function spoilMicrophone(page: Page, how: 'refused' | 'silent') {
  // Takes effect from the next page load on, so it has to be called before the app is opened.
  await page.addInitScript((fault) => {
    // Like the browsers that only tell when they are asked for the microphone itself.
    Permissions.prototype.query = () => Promise.reject(new TypeError('unknown permission'));
    const { getUserMedia } = MediaDevices.prototype;
    MediaDevices.prototype.getUserMedia = function (wishes) {
      // Read anew at each request for the microphone, so mending works without a reload.
      const isMended = sessionStorage.getItem('mended') !== null;
      if (!isMended && fault === 'refused') return Promise.reject(new DOMException('Refused', 'NotAllowedError'));
      return getUserMedia.call(this, wishes).then((stream) => {
        // A disabled track still belongs to a granted stream but delivers only silence.
        for (const track of stream.getTracks()) track.enabled = isMended;
        return stream;
      });
    };
  }, how);
  return () => page.evaluate(() => sessionStorage.setItem('mended', 'yes'));
}
