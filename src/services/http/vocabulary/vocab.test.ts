/*
 * Runs the HTTP vocabulary service through a table of calls. Each row makes one call and gives, as
 * needed, the request that should go out, the snake-case answer that comes back, and the
 * camel-case record or the failure that the caller should get. Rows without a request are answered
 * or refused before anything is sent. The constants at the top come mostly in pairs, the wire form
 * and the form it is read into, and the rows spread them, so a new field with a default has to be
 * added to the read form.
 */
import { TAKE, testCalls } from '../testing';
import { createHttpVocab } from './vocab';

/**
 * The least a word can carry. `ipa` and `audio_url` may be null but not missing, while the other
 * fields have a fallback or may be left out.
 */
const word = { id: 'w1', text: 'cat', ipa: null, concept: 'cat', audio_url: null };
/**
 * What that least word is read into: `kind` falls back to "word", missing lists become empty, and
 * a missing meaning or picture becomes null. Optional fields such as `expr` or `plural` get no
 * fallback, so they do not show up here.
 */
const wordRead = {
  id: 'w1',
  text: 'cat',
  kind: 'word',
  ipa: null,
  concept: 'cat',
  meaning: null,
  audioUrl: null,
  imageUrl: null,
  examples: [],
  exampleGloss: [],
  exampleAudioUrls: [],
  exampleWordTimes: [],
};
/**
 * In seconds: one minute, ten minutes, one day and four days.
 */
const intervals = { again: 60, hard: 600, good: 86_400, easy: 345_600 };
/**
 * What progress reads as when the server sends none of it. The scene rows expect it for a scene
 * without progress, and another row gets it from an empty answer.
 */
const noProgress = { acts: {}, done: 0, total: 0, next: null, wordIndex: 0, finished: false };
const line = { speaker: 'Lan', text: 'Cats!', gloss: null };
const lineRead = { ...line, audioUrl: null };
const noMedia = { videoUrl: null, imageUrl: null, faces: {} };
/**
 * Serves on both sides, since its one-word keys are the same in either case style.
 */
const noCounts = { learned: 0, reviewing: 0, relearning: 0, new: 0 };
const page = { status: 'new', total: 0, counts: noCounts, items: [], next_offset: null };
const pageRead = { status: 'new', total: 0, counts: noCounts, items: [], nextOffset: null };
/**
 * `as const` keeps the method as the literal 'GET'. Without it the type would widen to string once
 * the object is spread into a request.
 */
const getWords = { method: 'GET', path: '/v1/vocab/words' } as const;

testCalls('vocabulary', createHttpVocab, [
  {
    name: 'loads the words of today',
    // The second word is an expression with gaps at several depths. Its `expr` has four of the
    // eleven fields and the rest are filled with null or empty lists, and `expr_text` gets null
    // for the three texts it lacks. A null stage and a used count of 0 must come through as they
    // are, and the missing `grammar_reviews` becomes an empty list.
    call: (vocab) => vocab.today(),
    request: { method: 'GET', path: '/v1/vocab/today' },
    answer: {
      set_id: null,
      new_words: [word],
      reviews_due: 1,
      review_words: [
        {
          ...word,
          kind: 'expr',
          expr: { group: 'g', register: 'r', level: 3, heard_as: ['kat'] },
          expr_text: { register_hint: 'At work' },
          frame: { id: 'f1', text: 'A ___.', fill: 'cat', sentence: 'A cat.' },
          examples: ['A cat.'],
          example_word_times: [[{ at: 2, start: 0.1, end: 0.4 }]],
          stage: null,
          used_count: 0,
          next_s: intervals,
        },
      ],
      paused: 'backlog_slow',
      tier: 0,
    },
    record: {
      setId: null,
      newWords: [wordRead],
      reviewsDue: 1,
      reviewWords: [
        {
          ...wordRead,
          kind: 'expr',
          expr: {
            group: 'g',
            register: 'r',
            level: 3,
            variety: [],
            particle: null,
            separable: null,
            split: null,
            stiff: null,
            confusable: [],
            heardAs: ['kat'],
            freshUntil: null,
          },
          exprText: { group: null, register: null, registerHint: 'At work', note: null },
          frame: { id: 'f1', text: 'A ___.', fill: 'cat', sentence: 'A cat.', audioUrl: null },
          examples: ['A cat.'],
          exampleWordTimes: [[{ at: 2, start: 0.1, end: 0.4 }]],
          stage: null,
          usedCount: 0,
          nextS: intervals,
        },
      ],
      grammarReviews: [],
      paused: 'backlog_slow',
      tier: 0,
    },
  },
  {
    name: 'lists words',
    // The blank query trims to an empty string and is left out. With `expr` false, neither it nor
    // the group "idioms" is sent, because a group counts only among expressions. Offset and limit
    // fall back to 0 and 50.
    call: (vocab) => vocab.words('new', { query: '  ', expr: false, group: 'idioms' }),
    request: { ...getWords, query: { status: 'new', offset: '0', limit: '50' } },
    answer: page,
    record: pageRead,
  },
  {
    name: 'searches words',
    // Tier 0 must be sent, because it is a real tier and not a missing value. The query loses its
    // outer spaces but keeps the inner one, and the two flags go out as 1.
    call: (vocab) => vocab.words('new', { offset: 50, query: ' thé & ', tier: 0, expr: true, group: 'a/b', ext: true }),
    request: {
      ...getWords,
      query: { status: 'new', offset: '50', limit: '50', q: 'thé &', tier: '0', expr: '1', group: 'a/b', ext: '1' },
    },
    answer: page,
    record: pageRead,
  },
  {
    name: 'loads a word',
    // The slash in the id is escaped to %2F, so the id stays one segment of the path. The missing
    // pool reads as an empty list.
    call: (vocab) => vocab.word('a/b'),
    request: { method: 'GET', path: '/v1/vocab/words/a%2Fb' },
    answer: { word },
    record: { word: wordRead, pool: [] },
  },
  {
    name: 'refuses an id that leads elsewhere, without a request',
    // A ".." segment would be resolved away, turning /v1/vocab/sets/.. into /v1/vocab/, so the id
    // is refused as not found before a request is made.
    call: (vocab) => vocab.set('..'),
    fails: 'not_found',
  },
  {
    name: 'lists the scenes',
    // "video" is the default track and is sent by leaving `track` out. The answer also lacks a
    // level and progress, which read as 0 and as no progress.
    call: (vocab) => vocab.scenes('video'),
    request: { method: 'GET', path: '/v1/vocab/scenes' },
    answer: { items: [{ id: 's1', title: null, intro: null, words: 5, learned: 0 }] },
    record: [
      { id: 's1', title: null, intro: null, level: 0, words: 5, learned: 0, coverUrl: null, progress: noProgress },
    ],
  },
  {
    name: 'lists the films',
    call: (vocab) => vocab.scenes('film'),
    request: { method: 'GET', path: '/v1/vocab/scenes', query: { track: 'film' } },
    answer: { items: [] },
    record: [],
  },
  {
    name: 'loads a scene',
    // An empty `marks` list is dropped from the shot's line, while the role's line keeps its one
    // mark. Missing media, review words and words are filled with null, an empty object or empty
    // lists.
    call: (vocab) => vocab.scene('s1'),
    request: { method: 'GET', path: '/v1/vocab/scenes/s1' },
    answer: {
      id: 's1',
      title: null,
      question: null,
      why: null,
      next: null,
      options: ['yes', 'no'],
      right: 1,
      scenario_id: null,
      new_words: [{ id: 'w1', text: 'cat' }],
      units: [{ unit: 'u1', title: 'Pets', in_scene: 2, words: 8, done: false }],
      shots: [{ id: 'h1', video_url: null, lines: [{ ...line, marks: [] }] }],
      cloze: [{ video_url: null, before: 'A', answer: 'cat', after: '.', choices: ['cat'], meaning: null }],
      role: { video_url: null, say: 'Hi.', lines: [{ ...line, marks: [{ word: 'w1', text: 'cats' }] }] },
      turn: { task: null, prompt: null, speaker: null, hint: '', say: 'Hi.', targets: [] },
    },
    record: {
      id: 's1',
      title: null,
      intro: null,
      coverUrl: null,
      progress: noProgress,
      units: [{ unit: 'u1', title: 'Pets', inScene: 2, words: 8, done: false }],
      question: null,
      why: null,
      next: null,
      options: ['yes', 'no'],
      right: 1,
      scenarioId: null,
      newWords: [{ id: 'w1', text: 'cat' }],
      reviewWords: [],
      learner: null,
      words: [],
      shots: [{ id: 'h1', ...noMedia, lines: [lineRead] }],
      cloze: [{ ...noMedia, lines: [], before: 'A', answer: 'cat', after: '.', choices: ['cat'], meaning: null }],
      role: { ...noMedia, say: 'Hi.', audioUrl: null, lines: [{ ...lineRead, marks: [{ word: 'w1', text: 'cats' }] }] },
      turn: { task: null, prompt: null, promptAudioUrl: null, speaker: null, hint: '', say: 'Hi.', targets: [] },
    },
  },
  {
    name: 'saves an act of a scene, and reads only the acts that it knows',
    // A score of 0 and a word index of 0 are both sent, though they are falsy. In the answer,
    // "intro" is not an act known here, so it is dropped from `acts` and as `next` reads as null,
    // while `done` stays 1 as the server counted it.
    call: (vocab) => vocab.sceneProgress('s1', { act: 'listen', score: 0, wordIndex: 0 }),
    request: {
      method: 'POST',
      path: '/v1/vocab/scenes/s1/progress',
      body: { act: 'listen', score: 0, word_index: 0 },
    },
    answer: { acts: { intro: { at: 'a', score: 1 }, listen: { at: 'b', score: null } }, done: 1, next: 'intro' },
    record: { ...noProgress, acts: { listen: { at: 'b', score: null } }, done: 1 },
  },
  {
    name: 'sends no score without its act',
    // A score means nothing without the act it belongs to, so 80 is held back and the body is
    // empty.
    call: (vocab) => vocab.sceneProgress('s1', { score: 80 }),
    request: { method: 'POST', path: '/v1/vocab/scenes/s1/progress', body: {} },
    answer: {},
    record: noProgress,
  },
  {
    name: 'finds films for the first hundred words',
    // 150 ids go in: "a,b" and then w0 to w148. The first 100 are asked for, which are "a,b" and
    // w0 to w98.
    call: (vocab) => vocab.filmsForWords(['a,b', ...Array.from({ length: 149 }, (_none, index) => `w${index}`)]),
    request: {
      method: 'GET',
      path: '/v1/vocab/films/words',
      query: { ids: ['a,b', ...Array.from({ length: 99 }, (_none, index) => `w${index}`)].join(',') },
    },
    answer: { films: [{ id: 'f1', title: null, intro: null, cover_url: null, words: ['w1'] }], words: {} },
    fails: 'bad_response',
  },
  {
    name: 'finds no films for no words, without a request',
    // With no ids there is nothing to ask, so the empty result is made on the spot.
    call: (vocab) => vocab.filmsForWords([]),
    record: { films: [], words: {} },
  },
  {
    name: 'loads the tiers, and counts the words of each',
    // The server's `words` are running totals, so each tier's own count is the difference from the
    // one before: 500, then 1200 - 500 = 700. The last total falls, and 1000 - 1200 = -200 is
    // raised to 0.
    call: async (vocab) => (await vocab.progress()).tiers.map(({ published }) => published),
    request: { method: 'GET', path: '/v1/vocab/progress' },
    answer: {
      tier: 0,
      unit: 'word',
      tiers: [500, 1200, 1000].map((words, index) => ({ id: `t${index}`, words, learned: 0 })),
      learned: 0,
      due_today: 0,
      size_est: null,
    },
    record: [500, 700, 0],
  },
  {
    name: 'sends reviews for the language in which they were given',
    // The language travels in a header and not in the body. The first review's empty origin is
    // left out, while "scene" is kept.
    call: (vocab) =>
      vocab.submitReviews(
        [
          { wordId: 'w1', rating: 'good', mode: 'card', at: 'a', origin: '' },
          { wordId: 'w2', rating: 'again', mode: 'say', at: 'b', origin: 'scene' },
        ],
        { target: 'ko' },
      ),
    request: {
      method: 'POST',
      path: '/v1/vocab/reviews',
      headers: { 'x-target-language': 'ko' },
      body: {
        items: [
          { word_id: 'w1', rating: 'good', mode: 'card', at: 'a' },
          { word_id: 'w2', rating: 'again', mode: 'say', at: 'b', origin: 'scene' },
        ],
      },
    },
    answer: { updated: 2, due_today: 0 },
    record: { updated: 2, dueToday: 0 },
  },
  {
    name: 'grades a word said aloud',
    // `pronounce` comes out as `result`, with the sentence's accuracy of 80 as `understandable`
    // and null for the scores that were not sent. `match` false must survive, since it tells that
    // other words were said.
    call: (vocab) => vocab.say('w1', 'recall', TAKE),
    request: { method: 'POST', path: '/v1/vocab/say', form: { word_id: 'w1', part: 'recall' } },
    answer: { text: 'cat', pronounce: { engine_version: 'e1', sentence: { accuracy: 80 }, words: [] }, match: false },
    record: {
      text: 'cat',
      result: {
        engineVersion: 'e1',
        unavailable: [],
        understandable: 80,
        accent: null,
        fluency: null,
        words: [],
        badCount: 0,
        fixFirst: null,
      },
      match: false,
    },
  },
  {
    name: 'refuses a size test with a word that has no meanings',
    // A single item with an empty `choices` list makes the whole answer invalid, so the caller
    // never gets a question that cannot be answered.
    call: (vocab) => vocab.sizeTestStart(),
    request: { method: 'POST', path: '/v1/vocab/size-test/start', body: {} },
    answer: { test_id: 't1', items: [{ id: 'i1', text: 'cat', choices: [] }] },
    fails: 'bad_response',
  },
  {
    name: 'answers the size test',
    // The third answer loses its choice, because a meaning counts only for a word said to be
    // known. The second has none to send, so its key is left out. The call gives no record.
    call: (vocab) =>
      vocab.sizeTestAnswer('t1', [
        { id: 'i1', known: true, choice: 'cat' },
        { id: 'i2', known: true },
        { id: 'i3', known: false, choice: 'dog' },
      ]),
    request: {
      method: 'POST',
      path: '/v1/vocab/size-test/answer',
      body: {
        test_id: 't1',
        answers: [
          { id: 'i1', known: true, choice: 'cat' },
          { id: 'i2', known: true },
          { id: 'i3', known: false },
        ],
      },
    },
    record: undefined,
  },
  {
    name: 'ends the size test',
    // The estimate may be a fraction, so 812.5 passes unrounded.
    call: (vocab) => vocab.sizeTestFinish('t1'),
    request: { method: 'POST', path: '/v1/vocab/size-test/finish', body: { test_id: 't1' } },
    answer: { size_est: 812.5, tier_suggested: 1 },
    record: { sizeEst: 812.5, tierSuggested: 1 },
  },
  {
    name: 'tells what the next tier takes',
    // No listening test has been taken: the total is 0 and the score null, not 0. A criterion that
    // is null stays null, and the missing `can_do` reads as an empty list.
    call: (vocab) => vocab.tierUpStatus(),
    request: { method: 'GET', path: '/v1/vocab/tier-up' },
    answer: {
      tier: 0,
      next: 1,
      ready: false,
      provisional: true,
      size: { value: 400, need: 500, ok: false },
      listening: { correct: 0, total: 0, score: null, need: 80, ok: false, tested_at: null },
      used: null,
    },
    record: {
      tier: 0,
      next: 1,
      ready: false,
      provisional: true,
      size: { value: 400, need: 500, ok: false },
      listening: { correct: 0, total: 0, score: null, need: 80, ok: false, testedAt: null },
      used: null,
      canDo: [],
    },
  },
  {
    name: 'moves up a tier',
    call: (vocab) => vocab.tierUp(),
    request: { method: 'POST', path: '/v1/vocab/tier-up', body: {} },
    answer: { tier: 1 },
    record: { tier: 1 },
  },
]);
