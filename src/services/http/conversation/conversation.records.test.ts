/*
 * Feeds raw gateway answers to the conversation schemas and compares the whole result. The cases
 * are mostly about gaps: which absent or null members get a default, which vanish from the record,
 * and which make it invalid. Each table spreads its case over a small valid base, so a row shows
 * just what differs.
 */
import * as v from 'valibot';
import { conversationStartResponse, lookupResponse, summaryResponse, turnResponse } from './conversation.records';

const reply = {
  kind: 'reply',
  learner: { id: 'l1', text: 'Tea, please' },
  ai: { id: 'a1', text: 'Sure', audio_url: '' },
  voice: 'ai',
  done: false,
};
/**
 * The schema adds `speaker` to both lines, which the wire doesn't send, so they have the same form
 * as lines of the history.
 */
const readReply = {
  kind: 'reply',
  learner: { id: 'l1', speaker: 'learner', text: 'Tea, please' },
  ai: { id: 'a1', speaker: 'ai', text: 'Sure' },
  voice: 'ai',
  done: false,
  wordsHit: [],
};

// Null for `words_hit` reads as an empty list. `turn` and `canContinue` appear only when they were
// sent.
it.each([
  ['a bare reply', { ...reply, words_hit: null }, readReply],
  [
    'a reply after the scene',
    { ...reply, turn: 6, can_continue: false },
    { ...readReply, turn: 6, canContinue: false },
  ],
  [
    'a rescue',
    {
      kind: 'rescue',
      rescue: {
        detected_language: 'vi',
        heard_text: 'cho tôi trà',
        suggestion: { text: 'Tea, please', explanation: 'Gọi trà', audio_url: 'https://a/b.mp3' },
      },
    },
    {
      kind: 'rescue',
      rescue: {
        detectedLanguage: 'vi',
        heardText: 'cho tôi trà',
        suggestion: { text: 'Tea, please', explanation: 'Gọi trà', audioUrl: 'https://a/b.mp3' },
      },
    },
  ],
])('reads %s', (_case, raw, expected) => {
  // The strict comparison also tells a missing member from one that is undefined, so optional
  // members must be left out altogether.
  expect(v.parse(turnResponse, raw)).toStrictEqual(expected);
});

const session = {
  session_id: 's1',
  scenario_id: 'cafe',
  level: 1,
  persona: { name: 'Ann', role_id: 'waiter' },
  floor: 1,
  history: [],
};

// Turns need both a count and a maximum: with `turns: 3` alone the member is dropped. With a
// maximum of 6 and a limit of 4, the limit is raised to 6, as the talk can't end before the scene
// does.
it.each([
  ['a bare session', { turns: 3 }, {}],
  [
    'its turns, with a limit not below the scene',
    { turns: 3, max_turns: 6, turn_limit: 4 },
    { turns: { done: 3, max: 6, limit: 6 } },
  ],
  ['a reply that waits', { pending: reply, rescue_l1: 'vi' }, { pending: readReply, rescueL1: 'vi' }],
])('reads %s', (_case, raw, expected) => {
  // Lists the defaults of a session that sends none of the optional members; each case adds its
  // own on top.
  expect(v.parse(conversationStartResponse, { ...session, ...raw })).toStrictEqual({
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
    ...expected,
  });
});

// Defaults don't hide broken values. A title of 201 characters is one too long, `scaffold` may be
// absent but not null, and a pending turn must be a reply or a rescue.
it.each([{ title: '' }, { title: 'a'.repeat(201) }, { scaffold: null }, { pending: { kind: 'silence' } }])(
  'refuses a session with %j',
  (raw) => {
    expect(v.safeParse(conversationStartResponse, { ...session, ...raw }).success).toBe(false);
  },
);

// `floor` decides about its two companions: without it, `completed` and `nextFloor` are dropped
// even if they were sent. With it, they fall back to false and null.
it.each([
  ['no floor, whatever else is said of it', { completed: true, next_floor: 2 }, {}],
  ['a floor that was not completed', { floor: 2 }, { floor: 2, completed: false, nextFloor: null }],
  [
    'tips with and without an expression',
    {
      natural_tips: [
        { said: 'a', better: 'b', expr: null },
        { said: 'a', better: 'b', expr: { id: 'e', text: 'b', register: 'casual' } },
      ],
    },
    {
      naturalTips: [
        { said: 'a', better: 'b', expr: null },
        {
          said: 'a',
          better: 'b',
          expr: { id: 'e', text: 'b', register: 'casual', registerLabel: null, meaning: null },
        },
      ],
    },
  ],
])('reads a summary with %s', (_case, raw, expected) => {
  // The least that a summary must hold; the members left out here get the defaults expected below.
  const summary = { scenario_id: 'cafe', speaking_seconds: 40.5, rescue_count: 0, fixes: [], words: [] };
  expect(v.parse(summaryResponse, { ...summary, ...raw })).toStrictEqual({
    scenarioId: 'cafe',
    speakingSeconds: 40.5,
    rescueCount: 0,
    fixes: [],
    natural: null,
    naturalTips: [],
    words: [],
    wordsUsed: [],
    wordsTotal: 0,
    wordsUnused: [],
    reviewQueued: false,
    ownTurns: 0,
    suggestionsUsed: 0,
    ...expected,
  });
});

// A part of speech that is unknown or missing becomes 'other', so the learner still gets the
// meaning of the word.
it.each([
  ['verb', 'verb'],
  ['particle', 'other'],
  [undefined, 'other'],
])('reads the part of speech %s as %s', (pos, expected) => {
  const word = { word: 'ran', lemma: 'run', ipa: null, meaning: 'chạy', audio_url: null, word_id: null };
  expect(v.parse(lookupResponse, { ...word, pos }).pos).toBe(expected);
});
