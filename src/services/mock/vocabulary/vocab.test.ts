/*
 * Tests the vocabulary service as a whole, along with the review queue and the branches: daily
 * words, lists, meanings, spoken answers, the size test, tiers and scenes. Several expected
 * numbers follow from the sample data, so a change there has to be carried over here. Each test
 * creates its own services, since these keep what was answered, but the language is shared by all
 * of them.
 */
import { i18n } from '@/core/i18n';
import { textOr } from '@/core/i18n/lookup';
import type { Take } from '@/sound/device.types';
import { SCENE_ACTS } from '../../constants';
import type { SizeTestAnswer, WordReview } from '../../http/vocabulary/vocab.types';
import { SCENARIOS } from '../conversation/catalogue';
import { DICTIONARY } from '../conversation/help-texts';
import { SCRIPTS } from '../conversation/scripts';
import { createMockVocabBranches } from './branches';
import { createMockReviewQueue } from './review-queue';
import { createMockVocab } from './vocab';

const atOnce = { latencyMs: 0 };
/**
 * An empty object is enough for a recording: the verdicts tested below differ although the take is
 * the same.
 */
const take = {} as Take;
/**
 * A good spoken answer unless told otherwise, because `more` is spread last.
 */
const review = (wordId: string, more?: Partial<WordReview>): WordReview => ({
  wordId,
  rating: 'good',
  mode: 'say',
  at: '2026-11-01T00:00:00.000Z',
  ...more,
});

it('moves the words of today on as they are answered', async () => {
  const vocab = createMockVocab(atOnce);
  const { newWords, reviewsDue, setId } = await vocab.today();
  expect([newWords.length, reviewsDue, setId]).toEqual([8, 4, 'cafe']);
  // Two are skipped and one is taken out of three, so this is the last page and there is no next
  // offset.
  expect(await vocab.words('new', { offset: 2, limit: 1 })).toMatchObject({
    total: 3,
    items: [{ id: 'w_door' }],
    nextOffset: null,
  });

  // The eight new words and one that was due make 9 updates, but only the due one lowers the count
  // from 4 to 3.
  const answers = [...newWords.map(({ id }) => review(id)), review('w_milk')];
  expect(await vocab.submitReviews(answers)).toEqual({ updated: 9, dueToday: 3 });
  expect(await vocab.today()).toMatchObject({ newWords: [], setId: null, reviewsDue: 3 });
  const { learned, tiers } = await vocab.progress();
  // Eight words move from new to learned: 46 + 8 = 54 and 256 - 8 = 248. The ninth answer, for
  // milk, doesn't raise the tier's figure.
  expect([learned, tiers[0]?.learned, tiers[0]?.new]).toEqual([54, 54, 248]);
  expect((await vocab.words('new')).counts).toEqual({ learned: 9, reviewing: 1, relearning: 1, new: 1 });
  expect((await vocab.set('cafe')).words.every(({ stage }) => stage === 'said')).toBe(true);
});

// 'no worries' is under review too, but belongs to the casual group, so it must be missing from
// the items and the counts.
it('lists the expressions of a group in the expression book, and no plain words', async () => {
  const { items, counts } = await createMockVocab(atOnce).words('reviewing', { expr: true, group: 'phrasal' });
  expect(items.map(({ text }) => text)).toEqual(['figure out', 'find out']);
  expect(counts).toEqual({ learned: 0, reviewing: 2, relearning: 0, new: 0 });
});

it('knows every word and set that a sample conversation names', async () => {
  const vocab = createMockVocab(atOnce);
  const named = [...[...SCRIPTS.values()].flatMap(({ targetWords = [] }) => targetWords), ...DICTIONARY.values()];
  // Some entries name no word and are skipped. For the others the lookup must return the very
  // word, not a substitute.
  for (const { wordId } of named) if (wordId) expect((await vocab.word(wordId)).word.id).toBe(wordId);
  for (const { vocabSet } of SCENARIOS) {
    if (vocabSet) expect((await vocab.set(vocabSet.id)).words).toHaveLength(vocabSet.words);
  }
});

it.each(['en', 'vi'])(
  'gives each word a meaning that isn’t the word itself, and its own example’s translation, in %s',
  async (l) => {
    // Changes the language for the whole module, and nothing here sets it back.
    await i18n.changeLanguage(l);
    const vocab = createMockVocab(atOnce);
    const { newWords, reviewWords } = await vocab.today();
    // `scene` is passed without its object and gets the index as a second argument, so it must
    // neither depend on `this` nor mind extra arguments.
    const scenes = await Promise.all(['mock_scene', 'night_train', 'n_mock_wifi', 'n_mock_weekend'].map(vocab.scene));
    const words = [
      ...newWords,
      ...reviewWords,
      ...(await vocab.set('at_airport')).words,
      ...scenes.flatMap((s) => s.words),
    ];
    for (const { id, text, concept, meaning, examples, exampleGloss } of words) {
      // A null meaning is looked up by concept. The fallback is an empty string, so a missing
      // translation fails the next check instead of passing unnoticed.
      const shown = meaning ?? textOr(i18n.t, `vocab.concepts.${concept}`, '');
      // The id is put on both sides so that a failure names the word.
      expect([id, shown === '' || shown.includes(text)]).toEqual([id, false]);
      expect(examples[0]?.toLowerCase()).toContain(text.toLowerCase());
      if (id.startsWith('x_')) continue;
      // In English the gloss is the example itself, and in Vietnamese it has to differ.
      expect([id, exampleGloss[0] === examples[0]]).toEqual([id, l === 'en']);
    }
  },
);

it('asks for a saved word until it has been reviewed', async () => {
  const vocab = createMockVocab(atOnce);
  const due = async () => (await vocab.today()).reviewWords.map(({ id }) => id);
  await vocab.submitReviews(['w_aisle', 'w_milk'].map((id) => review(id, { rating: 'again', mode: 'card' })));
  // Milk was due already and keeps its place, while the aisle, new to the reviews, joins at the
  // end.
  expect(await due()).toEqual(['w_check', 'c_how_much', 'w_milk', 'w_aisle']);
  // A good answer takes the word off today's list and, as seen below, puts it last among those
  // under review.
  await vocab.submitReviews([review('w_aisle')]);
  expect(await due()).not.toContain('w_aisle');
  expect((await vocab.words('reviewing')).items.at(-1)).toMatchObject({ id: 'w_aisle', meaning: expect.any(String) });
});

it('mishears the first sentence with an uncountable word', async () => {
  const vocab = createMockVocab(atOnce);
  // The frame asks for 'some water', but the first attempt is heard with 'a'. The second one
  // matches, and a countable word such as coffee matches at once.
  expect(await vocab.say('w_water', 'frame', take)).toMatchObject({ heard: "I'd like a water, please.", match: false });
  expect(await vocab.say('w_water', 'frame', take)).toMatchObject({ match: true });
  expect(await vocab.say('w_coffee', 'frame', take)).toMatchObject({ match: true });
  // The id of a grammar card is accepted, but the answer has no verdict, whereas an unknown id is
  // refused.
  expect(await vocab.say('g_two_bags', 'word', take)).not.toHaveProperty('match');
  await expect(vocab.say('w_unknown', 'word', take)).rejects.toMatchObject({ code: 'not_found' });
});

// The numbers are places in the test, counted from 1. All real words cover five bands of 1000, and
// no tier exceeds 5000, so the last is suggested. Places 1 and 4 fill the first band, giving 1000,
// and the first tier above that has index 2. Claiming 3, 6 and 9, the made-up words, brings the
// estimate to 0.
it.each([
  ['every real word', [1, 2, 4, 5, 7, 8, 10], { sizeEst: 5000, tierSuggested: 3 }],
  ['the easiest two and a made-up one', [1, 4, 3], { sizeEst: 1000, tierSuggested: 2 }],
  ['all made-up words too', [1, 2, 3, 6, 9], { sizeEst: 0, tierSuggested: 0 }],
])('estimates the vocabulary of a learner who knows %s', async (_, known, result) => {
  const vocab = createMockVocab(atOnce);
  const { testId, items } = await vocab.sizeTestStart();
  const answers = items.map(
    ({ id, text }, at): SizeTestAnswer => ({ id, known: known.includes(at + 1), choice: text }),
  );
  // Four answers out of ten are less than half, so the test can't be finished yet.
  await vocab.sizeTestAnswer(testId, answers.slice(0, 4));
  await expect(vocab.sizeTestFinish(testId)).rejects.toThrow('size_test_incomplete');
  // Sends the first item again, now as unknown. The first answer has to stand: if this one
  // replaced it, the first band would count half and the top result would be 4500 instead of 5000.
  await vocab.sizeTestAnswer(testId, [{ id: 'q1', known: false }, ...answers.slice(4)]);
  expect(await vocab.sizeTestFinish(testId)).toEqual(result);
  expect((await vocab.progress()).sizeEst).toBe(result.sizeEst);
});

it('moves up one tier, once', async () => {
  const vocab = createMockVocab(atOnce);
  // The starting data is ready for one step. After it the conditions are gone, so a second call is
  // refused.
  expect(await vocab.tierUp()).toEqual({ tier: 1 });
  await expect(vocab.tierUp()).rejects.toThrow('tier_up_not_ready');
  expect(await vocab.tierUpStatus()).toMatchObject({ tier: 1, next: 2, ready: false, size: null, canDo: [] });
});

it('takes answered cards out of the queue, and answers in the records of the gateway', async () => {
  const queue = createMockReviewQueue(atOnce);
  // A wrong answer removes the card as well. Grammar goes from 2 to 1, and the schema adds
  // `chars`.
  const answer = await queue.answer([{ cardId: 'g_mock_plural', kind: 'grammar', correct: false, at: '' }]);
  expect(answer?.counts).toEqual({ words: 6, grammar: 1, sounds: 1, chars: 0 });
  expect((await queue.queue()).cards.map(({ id }) => id)).toEqual(['g_mock_ordinal', 's_θ']);
  expect((await createMockVocabBranches(atOnce).get()).exam).toMatchObject([{ scaleFrom: 5.5, scaleTo: 6.5 }]);
});

it('asks for a grammar point again until its exercises are right', async () => {
  const queue = createMockReviewQueue(atOnce);
  const relearn = (exercises: Record<string, string>) =>
    queue.relearn('plural_s', { exercises, spoke: true, text: null }, 1);
  // The nouns are singular, so nothing is right and the point must still be listed afterwards.
  expect(await relearn({ e1: 'pen', e2: 'apple', e3: 'cat' })).toMatchObject({ score: 0, passed: false });
  expect((await queue.queue()).relearn).toHaveLength(1);
  expect(await relearn({ e1: 'pens', e2: 'I have twelve apples.', e3: 'I see two cats.' })).toMatchObject({ score: 1 });
  expect((await queue.queue()).relearn).toEqual([]);
});

it('counts the finished scenes of the native speakers', async () => {
  const vocab = createMockVocab(atOnce);
  for (const act of SCENE_ACTS) {
    // Checked before each act, so the count has to stay at 0 until the last one is done.
    expect((await vocab.native()).scenes).toEqual({ total: 2, done: 0 });
    await vocab.sceneProgress('n_mock_wifi', { act });
  }
  expect((await vocab.native()).scenes.done).toBe(1);
});
