/*
 * Answers the vocabulary calls from built-in word lists and remembers in memory what the learner
 * did. Submitted answers only add ids to sets or take them out; the day's words, the word list and
 * the progress are worked out from those sets at each call, so there is no second copy to keep in
 * step. Each service made here has its own sets, which start empty. The size test expects its
 * calls in order: start, answers, finish. Its result then shows in the progress.
 */
import { ServiceError, type ServiceErrorCode } from '../../errors';
import { toPronunciationResult } from '../../http/lab/pronunciation-result.records';
import type { VocabService } from '../../http/vocabulary/vocab';
import type { GrammarReviewItem, VocabToday, VocabWord } from '../../http/vocabulary/vocab.records';
import type { SayPart, SizeTestAnswer } from '../../http/vocabulary/vocab.types';
import { delay, type Latency } from '../delay';
import { pronounceGeneric } from '../lab/pronunciation-scores';
import { INTERVALS } from './data/entry';
import { withTexts } from './data/meanings';
import { NATIVE_WORDS, WEEKEND_WORDS } from './data/native-words';
import { TIER_UP, VOCAB_PROGRESS } from './data/progress';
import { AIRPORT_WORDS, GRAMMAR_CARDS, OTHER_WORDS, REVIEW_WORDS, VOCAB_WORDS } from './data/words';
import { createMockScenes, textInScene } from './scenes';
import { estimateSize, sampleSizeTest } from './size-test';
import { wordListPage } from './word-list';

const SAMPLE_WORDS = [...VOCAB_WORDS, ...REVIEW_WORDS];
/**
 * Outside today's set: these come up for review only while savedIds holds them, whereas
 * REVIEW_WORDS are due from the start.
 */
const FURTHER_WORDS = [...AIRPORT_WORDS, ...OTHER_WORDS, ...NATIVE_WORDS, ...WEEKEND_WORDS];

const find = <Entry extends { id: string }>(entries: readonly Entry[], id: string) =>
  entries.find((entry) => entry.id === id);

/**
 * Falls back to the word itself where it has no example or no frame sentence, so a word that was
 * found always gives a text to grade.
 */
function textOf({ text, examples, frame }: VocabWord, part: SayPart) {
  if (part === 'example') return examples[0] ?? text;
  return part === 'frame' ? (frame?.sentence ?? text) : text;
}

type MockVocabOptions = Latency & {
  /** Refuses every take. */
  failSayWith?: ServiceErrorCode;
  /** Sentences that other samples have put right, and promised to the review. */
  corrections?: () => readonly { said: string; better: string }[];
};

export function createMockVocab({
  latencyMs = 250,
  failSayWith,
  corrections = () => [],
}: MockVocabOptions = {}): VocabService {
  /** Today's new words that were answered, and every other id that was. */
  const learnedIds = new Set<string>();
  const reviewedIds = new Set<string>();
  /** Put aside for review, in a conversation: due until the next answer. */
  const savedIds = new Set<string>();
  // Words whose frame was attempted before, whatever the result; say treats the first attempt
  // differently.
  const frameTriedIds = new Set<string>();
  const sizeAnswers = new Map<string, SizeTestAnswer>();
  // Working copies, since sizeTestFinish and tierUp change them; progress lays them over the
  // constant.
  let { sizeEst, testedAt, tier } = VOCAB_PROGRESS;

  // Built anew at each call, so that a correction made meanwhile shows up. A corrected sentence
  // gets its id from its position, and reviewedIds remembers that id: if an earlier correction
  // left the list, the mark would pass to another sentence.
  const grammarCards = (): GrammarReviewItem[] => [
    ...GRAMMAR_CARDS,
    ...corrections().map(({ said, better }, index) => ({
      id: `g_corrected_${index}`,
      said,
      correct: better,
      hint: null,
      scenarioId: null,
      createdAt: new Date().toISOString(),
      nextS: INTERVALS,
    })),
  ];

  function today(): VocabToday {
    const newWords = VOCAB_WORDS.filter(({ id }) => !learnedIds.has(id));
    // A review word is due until it is answered, and stays due while it is saved. Rated 'again' on
    // a card, it is in both sets and remains; the next answer that isn't such an 'again' takes it
    // out of savedIds, and it drops off the list.
    const reviewWords = [
      ...REVIEW_WORDS.filter(({ id }) => savedIds.has(id) || !reviewedIds.has(id)),
      ...FURTHER_WORDS.filter(({ id }) => savedIds.has(id)).map(
        (word): VocabWord => ({ ...word, stage: 'seen', nextS: INTERVALS }),
      ),
    ];
    const grammarReviews = grammarCards().filter(({ id }) => !reviewedIds.has(id));
    // New words are not part of reviewsDue: two review words and three grammar cards give 5,
    // however many new words are left.
    return {
      setId: newWords.length > 0 ? 'cafe' : null,
      newWords: newWords.map(withTexts),
      reviewsDue: reviewWords.length + grammarReviews.length,
      reviewWords: reviewWords.map(withTexts),
      grammarReviews,
      paused: null,
      tier: 0,
    };
  }

  const scenes = createMockScenes({ latencyMs });
  return {
    ...scenes,
    // Must stand after the spread, to replace the method of the same name from the scenes. The
    // count follows today's reviews, so an answered expression lowers it.
    async native() {
      const overview = await scenes.native();
      return { ...overview, due: today().reviewWords.filter(({ kind }) => kind === 'expr').length };
    },
    async today() {
      await delay(latencyMs);
      return today();
    },
    async words(status, query = {}) {
      await delay(latencyMs);
      // wordListPage compares these by object identity, so they have to be the entries of the data
      // lists themselves, not copies.
      return wordListPage(status, query, { learnedIds, met: FURTHER_WORDS.filter(({ id }) => reviewedIds.has(id)) });
    },
    async word(id) {
      await delay(latencyMs);
      // The list that holds the id also supplies the pool. An unknown id ends up with SAMPLE_WORDS
      // and the first of today's words instead of an error.
      const family =
        [NATIVE_WORDS, WEEKEND_WORDS, AIRPORT_WORDS, OTHER_WORDS].find((list) => find(list, id)) ?? SAMPLE_WORDS;
      const word = find(family, id) ?? VOCAB_WORDS[0];
      return {
        word: withTexts(word),
        pool: family.filter(({ concept }) => concept !== word.concept).map(withTexts),
      };
    },
    async set(id) {
      await delay(latencyMs);
      const words = (id === 'at_airport' ? AIRPORT_WORDS : VOCAB_WORDS).map((word) => {
        // Today's words are recorded in learnedIds, airport words in reviewedIds. An airport word
        // rated 'again' on a card is also saved, and so keeps a null stage until a better answer.
        const isLearned = learnedIds.has(word.id) || (reviewedIds.has(word.id) && !savedIds.has(word.id));
        return withTexts<VocabWord>({ ...word, stage: isLearned ? 'said' : null, usedCount: 0 });
      });
      return { id, tier: 0, level: 0, title: null, words, scenarioId: null };
    },
    async progress() {
      await delay(latencyMs);
      // Moves the answered new words from new to learned in the first row only. With 10 learned
      // and 3 new, four answers give 14 and 0, as the count of new words stops at zero.
      const more = learnedIds.size;
      return {
        ...VOCAB_PROGRESS,
        tiers: VOCAB_PROGRESS.tiers.map((row, index) =>
          index === 0 ? { ...row, learned: row.learned + more, new: Math.max(0, row.new - more) } : row,
        ),
        learned: VOCAB_PROGRESS.learned + more,
        dueToday: today().reviewsDue,
        tier,
        sizeEst,
        testedAt,
        tierUpReady: tier === TIER_UP.tier,
      };
    },
    async submitReviews(reviews) {
      await delay(latencyMs);
      for (const { wordId, rating, mode } of reviews) {
        // The word decides the set, whatever the rating; grammar cards go to reviewedIds too. A
        // repeated answer doesn't raise the counts, but the last one for an id decides whether it
        // stays saved.
        (find(VOCAB_WORDS, wordId) ? learnedIds : reviewedIds).add(wordId);
        if (rating === 'again' && mode === 'card') savedIds.add(wordId);
        else savedIds.delete(wordId);
      }
      return { updated: reviews.length, dueToday: today().reviewsDue };
    },
    async say(wordId, part) {
      await delay(3 * latencyMs);
      // Thrown before frameTriedIds is touched, so a refused take doesn't use up the first
      // attempt.
      if (failSayWith) throw new ServiceError(failSayWith);
      const word = find([...SAMPLE_WORDS, ...FURTHER_WORDS], wordId);
      // Words come first, then grammar cards; the scenes are asked only about an id that neither
      // knows.
      const text = word ? textOf(word, part) : (find(grammarCards(), wordId)?.correct ?? textInScene(wordId, part));
      if (text === undefined) throw new ServiceError('not_found', `unknown word ${wordId}`);
      const graded = { text, result: toPronunciationResult(pronounceGeneric(text)) };
      if (part === 'word' || part === 'example') return graded;
      // Has to be worked out before the id is added below, or no attempt would count as the first.
      const isFirstFrame = part === 'frame' && !frameTriedIds.has(wordId);
      if (part === 'frame') frameTriedIds.add(wordId);
      // The slip that a word's note warns of, once: that shows the explanation.
      if (isFirstFrame && word?.note && word.frame) {
        return { ...graded, heard: text.replace(word.frame.fill, `a ${word.text}`), match: false };
      }
      return { ...graded, heard: text, match: true };
    },
    async sizeTestStart() {
      await delay(latencyMs);
      sizeAnswers.clear();
      return sampleSizeTest();
    },
    async sizeTestAnswer(_testId, answers) {
      await delay(latencyMs);
      // The first answer to a question stands; a repeat is ignored until sizeTestStart empties the
      // map.
      for (const answer of answers) if (!sizeAnswers.has(answer.id)) sizeAnswers.set(answer.id, answer);
    },
    async sizeTestFinish() {
      await delay(latencyMs);
      const result = estimateSize(sizeAnswers);
      sizeEst = result.sizeEst;
      testedAt = new Date().toISOString();
      return result;
    },
    async tierUpStatus() {
      await delay(latencyMs);
      if (tier === TIER_UP.tier) return TIER_UP;
      return { ...TIER_UP, tier, next: tier + 1, ready: false, size: null, listening: null, used: null, canDo: [] };
    },
    async tierUp() {
      await delay(latencyMs);
      // Goes through once: the raised tier no longer equals TIER_UP.tier, so a second call is
      // refused and tierUpStatus reports ready as false.
      if (tier !== TIER_UP.tier) throw new ServiceError('validation_error', 'tier_up_not_ready');
      tier += 1;
      return { tier };
    },
  };
}
