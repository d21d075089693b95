/*
 * Checks the rules of the review without any screen: the order of the queue, the choice of
 * exercise, the wording of intervals and the comparison of sentences. Words and cards are built
 * through the app's own schemas, so a fixture that no longer fits its schema throws before
 * anything is compared. Where the code shuffles, a test draws many times and checks what must hold
 * for every draw.
 */
import * as v from 'valibot';
import { i18n } from '@/core/i18n';
import { reviewQueueResponse } from '@/services/http/vocabulary/review-queue.records';
import { type GrammarReviewItem, vocabWord } from '@/services/http/vocabulary/vocab.records';
import { choiceExercise, orderExercise } from './exercises';
import { pickBy } from './pick-by';
import { buildQueue, cardId, exprCard, type ReviewCard } from './queue';
import { formatInterval } from './schedule';
import { isSameSentence, isSameWord, markSaid, particleAt, usedExpr } from './sentences';

/**
 * Text and concept both follow the id, so words with different ids are different concepts unless
 * `more` says otherwise.
 */
const word = (id: string, more: object = {}) =>
  v.parse(vocabWord, { id, text: id, concept: id, ipa: null, audio_url: null, ...more });
/**
 * `more` is spread last and would replace the whole `expr` if it brought one.
 */
const expression = (id: string, expr: object = {}, more: object = {}) =>
  word(id, { expr: { group: 'phrasal', register: 'neutral', level: 1, ...expr }, ...more });
/**
 * Gives expression cards their mode and other cards their kind, so both can be compared in one
 * list.
 */
const modeOf = (entry: ReviewCard) => (entry.kind === 'expr' ? entry.mode : entry.kind);

describe('the queue', () => {
  const char = { c: '一', medians: [[[0, 0]]] };
  const tolerance = { stroke: 1, order: 'strict' };
  // Three of these cards lack what their kind needs: strokes, a typing method or a sound. They
  // must not reach the queue.
  const { cards } = v.parse(reviewQueueResponse, {
    counts: { words: 0, grammar: 0, sounds: 0 },
    cards: [
      { id: 'write', kind: 'char_write', write: { tolerance, char } },
      { id: 'no strokes', kind: 'char_write', write: { tolerance, char: { c: '一' } } },
      { id: 'no method', kind: 'char_type', answer: '一' },
      { id: 'sound', kind: 'sound', sound: { phoneme: 'θ', word: 'think' } },
      { id: 'no sound', kind: 'sound' },
      { id: 'fix', kind: 'grammar', grammar: { wrong: 'a', right: 'b' } },
    ],
  });
  // The id "fix" is both a grammar review and a gateway card, which tests that it is asked once.
  // The cast is enough because buildQueue reads only the ids of these reviews.
  const today = {
    reviewWords: [...'1234567'].map((id) => word(id, { stage: id === '2' ? 'used' : 'recognized' })),
    grammarReviews: [{ id: 'said' }, { id: 'fix' }] as GrammarReviewItem[],
  };

  it('puts another card after every third word, and leaves out what is incomplete or there twice', () => {
    const queue = buildQueue(today, undefined, cards);
    // The side cards are said, fix, sound and write, in that order. Two fall after words 3 and 6;
    // sound and write are left for the end.
    expect(queue.map(cardId).join(' ')).toBe('1 2 3 said 4 5 6 fix 7 sound write');
    // Word 2 has the stage "used", so it is to be said, while its neighbours are only listened to.
    expect(queue.slice(0, 4).map(modeOf)).toEqual(['listen', 'say', 'listen', 'grammar']);
    expect(buildQueue(today, 'grammar', cards).map(modeOf)).toEqual(['grammar', 'fix']);
  });

  it.each([
    ['said', {}, ['say']],
    ['used', { particle: 'out', split: 'a b', stiff: 'c' }, ['natural', 'order', 'particle', 'say']],
    ['seen', { particle: 'in', split: 'a b', stiff: 'c' }, ['choose', 'listen', 'register']],
  ])('gives an expression that was %s, with %j, the cards %j in turn', (stage, expr, modes) => {
    // The last row's particle "in" occurs in "Find out." only inside a word, so that row expects
    // no particle card.
    const known = expression('x', expr, { stage, examples: ['Find out.'] });
    // Only the last digit of the day differs, so the hash moves by one from day to day. Nine days
    // therefore pass through every mode of a list of up to four.
    const days = [...'123456789'].map((day) => `2026-05-0${day}`);
    expect([...new Set(days.map((day) => modeOf(exprCard(known, day))))].sort()).toEqual(modes);
  });

  it('picks by a hash that wraps', () => {
    // The steps are 97, then 97 * 31 + 98 = 3105, then 3105 * 31 + 99 = 96354, which is below the
    // count and stays as it is.
    expect(pickBy('abc', 100_000)).toBe(96354);
    // This text hashes to the lowest 32-bit integer. Its absolute value, 2 ** 31, no longer fits
    // 32 bits but is exact as a JavaScript number.
    expect(pickBy('polygenelubricants', 2 ** 32)).toBe(2 ** 31);
  });
});

describe('an exercise', () => {
  // The first example lacks "out", so the exercise has to search on to the second, where the
  // capital must not hide it.
  const examples = ['Look it up.', 'Out you go!'];
  const own = expression('go out', { particle: 'out' }, { examples, expr_text: { register: 'Neutral' } });
  // It shares particle and register with `own`, so it can supply no wrong option for either mode,
  // only for the choice of the expression.
  const alike = expression('find out', { particle: 'out' }, { expr_text: { register: 'Neutral' } });
  const other = expression('give up', { particle: 'up', register: 'casual' }, { expr_text: { register: 'Casual' } });

  // The last two rows have no other particle or register in the pool and fall back to `choose`.
  // The doubled word in the last one must still give a single wrong option.
  it.each([
    ['particle', [alike, other], { kind: 'particle', right: 'out', before: '', gap: 'Out', after: ' you go!' }],
    ['register', [alike, other], { kind: 'register', right: 'Neutral' }],
    ['particle', [alike], { kind: 'choose', right: 'go out' }],
    ['register', [alike, alike], { kind: 'choose', right: 'go out' }],
  ] as const)('of the mode %s has a wrong option, and the right one in any place (%#)', (mode, pool, expected) => {
    // With a fair shuffle of two options, 60 draws leave the right one in the same place
    // throughout with a chance of 1 in 2 ** 59.
    const draws = Array.from({ length: 60 }, () => choiceExercise(mode, own, pool));
    expect(draws[0]).toMatchObject(expected);
    expect(draws[0]?.options).toHaveLength(2);
    expect(new Set(draws.map((drawn) => drawn?.options.indexOf(drawn.right)))).toEqual(new Set([0, 1]));
  });

  it('offers no expression that means the same', () => {
    const said = (text: string, meaning: string) => expression(text, {}, { meaning });
    // "leave home" differs in meaning only by a capital and "head out" is too close to it, so "be
    // out of" alone may stand as wrong.
    const pool = [said('leave home', 'Ra khỏi nhà'), said('be out of', 'hết sạch'), said('head out', 'ra khỏi')];
    const exercise = choiceExercise('choose', said('go out', 'ra khỏi nhà'), pool);
    expect(exercise?.options.sort()).toEqual(['be out of', 'go out']);
  });

  it('is none where nothing could be wrong', () => {
    // The pool holds nothing but the word itself, whose concept rules it out.
    expect(choiceExercise('choose', own, [own])).toBeNull();
    // Two equal pieces read the same in either order.
    expect(orderExercise(expression('x', { split: 'bye bye' }))).toBeNull();
  });

  it.each([
    ['Come  in.', ['Come', 'in.']],
    ['「你好！」', ['「你', '好！」']],
  ])('cuts %s into pieces that never lie in order', (split, pieces) => {
    // Two different pieces have one wrong order, the reverse. A shuffle that happens to give the
    // right one is rotated, so each draw must end reversed.
    for (let draw = 0; draw < 20; draw += 1) {
      expect(orderExercise(expression('x', { split }))).toMatchObject({ pieces, tiles: [...pieces].reverse() });
    }
  });
});

it.each([
  [0, 'again in 1 minute'],
  [3599, 'again in 60 minutes'],
  [64799, 'again in 18 hours'],
  [64800, 'tomorrow'],
  [129600, 'in 2 days'],
  [3888000, 'in 2 months'],
])('words %d seconds as "%s"', (seconds, text) => {
  expect(formatInterval(seconds, i18n.getFixedT('en'))).toBe(text);
});

// In the first row the match begins at the space, at 13, and the result is moved past it to 14.
// The last row needs the brackets taken literally.
it.each([
  ['Ich rufe dich an', 'an', 14],
  ['AN der Tür', 'an', 0],
  ['Andere Männer', 'an', -1],
  ['a (b-c) d', '(b-c)', 2],
])('finds in "%s" the particle "%s" at %d', (sentence, particle, at) => {
  expect(particleAt(sentence, particle)).toBe(at);
});

// Quotes, capitals, spacing and punctuation are forgiven, but accents are not, nor is a different
// tone digit.
it.each([
  [isSameSentence, 'i’m  here', "I'm here.", true],
  [isSameSentence, 'Toi di', 'Tôi đi', false],
  [isSameSentence, '我好你呢', '我好，你呢？', true],
  [isSameWord, 'Nei5 Hou2', 'nei5hou2', true],
  [isSameWord, 'nei4hou2', 'nei5hou2', false],
])('compares what was typed (%#)', (isSame, typed, expected, verdict) => {
  expect(isSame(typed, expected)).toBe(verdict);
});

// A piece is returned as it was said, with its punctuation, as in "knows.". In the last row the
// lone dash and the decomposed accent must not count as mistakes.
it.each([
  ['I goed to school.', 'I went to school', ['goed']],
  ['我係去學校。', '我去學校。', ['係']],
  ["I don't knows.", 'I don’t know.', ['knows.']],
  ['A café – I donʼt know.'.normalize('NFD'), "A café, I don't know.", []],
])('marks in "%s" what "%s" lacks', (said, correct, wrong) => {
  expect(markSaid(said, correct).flatMap(({ text, isWrong }) => (isWrong ? [text] : []))).toEqual(wrong);
});

// "hang" is heard in "hanging" because that begins with "han"; "hung" does not, so it needs a
// wording of its own.
it.each([
  ['We were hanging out', ['hang out'], true],
  ['we hung out', ['hang out'], false],
  ['we hung out', ['hang out', 'hung out'], true],
  ['真係唔該晒你', ['唔該'], true],
  ['多謝你', ['唔該'], false],
  ['', ['…'], false],
])('hears in "%s" one of %j: %s', (heard, wordings, verdict) => {
  expect(usedExpr(heard, wordings)).toBe(verdict);
});
