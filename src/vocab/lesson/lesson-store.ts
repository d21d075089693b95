import { useSyncExternalStore } from 'react';
import { createListeners } from '@/core/listeners';
import { ownMember } from '@/core/own-member';
import type { VocabWord } from '@/services/http/vocabulary/vocab.records';
import type { SayLevel } from '../kit/overall-level';

export const STEP_HREF = {
  card: '/vocab/card',
  pick: '/vocab/pick',
  say: '/vocab/say',
  frame: '/vocab/frame',
  summary: '/vocab/summary',
} as const;
export type LessonStep = keyof typeof STEP_HREF;

/** The say screen for one word of the running lesson, above the screen that offers it. */
export const practiceHref = (word: string) => ({ pathname: STEP_HREF.say, params: { word } });

const FRAME_TURNS = 3;

export type WordResult = {
  /** Taps up to and including the right option. */
  pickTries: number;
  sayLevel: SayLevel | null;
  frameOk: boolean | null;
  /** Some take of the frame sentence failed, even if a later one passed. */
  frameFailed: boolean;
};

export type VocabLessonState = {
  /** Tells one lesson from the next. */
  id: number;
  /** Changes with every move, so that a screen can tell whether the lesson still stands where it found it. */
  visit: number;
  setId: string | null;
  title: string | null;
  words: readonly VocabWord[];
  /** Where the options of a pick come from. */
  pool: readonly VocabWord[];
  /** A place in `frameWords` during the frame step, else in `words`. */
  index: number;
  step: LessonStep;
  results: Readonly<Record<string, WordResult>>;
  frameWords: readonly VocabWord[];
  scenarioId: string | null;
  tier: number | null;
};

export type LessonPlan = Pick<VocabLessonState, 'setId' | 'title' | 'words'> &
  Partial<Pick<VocabLessonState, 'pool' | 'scenarioId' | 'tier' | 'results'>>;

type Place = Pick<VocabLessonState, 'step' | 'index'>;

const NO_RESULT: WordResult = { pickTries: 0, sayLevel: null, frameOk: null, frameFailed: false };
const NO_LESSON: VocabLessonState = {
  id: 0,
  visit: 0,
  setId: null,
  title: null,
  words: [],
  pool: [],
  index: 0,
  step: 'card',
  results: {},
  frameWords: [],
  scenarioId: null,
  tier: null,
};

export const resultOf = ({ results }: Pick<VocabLessonState, 'results'>, wordId: string): WordResult =>
  ownMember(results, wordId) ?? NO_RESULT;

export const currentWord = ({ step, index, words, frameWords }: VocabLessonState): VocabWord | null =>
  (step === 'frame' ? frameWords : words)[index] ?? null;

export const canBack = ({ step, index }: Place) => step !== 'summary' && !(step === 'card' && index === 0);

function cardOrBeyond({ words, frameWords }: VocabLessonState, index: number): Place {
  if (index < words.length) return { step: 'card', index };
  return { step: frameWords.length > 0 ? 'frame' : 'summary', index: 0 };
}

function placeAfter(from: VocabLessonState): Place | null {
  const { step, index, frameWords } = from;
  if (step === 'card') return { step: 'pick', index };
  if (step === 'pick') return { step: 'say', index };
  if (step === 'say') return cardOrBeyond(from, index + 1);
  if (step === 'summary') return null;
  return index + 1 < frameWords.length ? { step, index: index + 1 } : { step: 'summary', index: 0 };
}

function placeBefore({ step, index, words }: VocabLessonState): Place | null {
  if (!canBack({ step, index })) return null;
  if (step === 'pick') return { step: 'card', index };
  if (step === 'say') return { step: 'pick', index };
  if (step === 'card') return { step: 'say', index: index - 1 };
  return index > 0 ? { step, index: index - 1 } : { step: 'say', index: words.length - 1 };
}

let state = NO_LESSON;
let serial = 0;
const { subscribe, notify } = createListeners();

function change(next: VocabLessonState) {
  if (next === state) return;
  state = next;
  notify();
}

function move(to: Partial<VocabLessonState> | null): LessonStep {
  if (to) change({ ...state, ...to, visit: ++serial });
  return state.step;
}

/** The running word lesson. Screens begin and end one through `lesson-sending`, which sees to its reviews. */
export const lesson = {
  get: () => state,
  subscribe,
  start({ setId, title, words, pool = [], scenarioId = null, tier = null, results = {} }: LessonPlan) {
    const ids = new Set(words.map(({ id }) => id));
    move({
      ...NO_LESSON,
      id: ++serial,
      setId,
      title,
      words,
      pool: [...words, ...pool.filter(({ id }) => !ids.has(id))],
      frameWords: words.filter(({ frame }) => frame).slice(0, FRAME_TURNS),
      scenarioId,
      tier,
      results,
    });
  },
  reset: () => change(NO_LESSON),
  record(wordId: string, result: Partial<WordResult>) {
    change({ ...state, results: { ...state.results, [wordId]: { ...resultOf(state, wordId), ...result } } });
  },
  advance: () => move(placeAfter(state)),
  back: () => move(placeBefore(state)),
  /** Drops the current word; null when that was the only one. */
  skip(): LessonStep | null {
    const word = state.words[state.index];
    if (!word || state.step === 'frame' || state.step === 'summary') return state.step;
    const isOther = ({ id }: VocabWord) => id !== word.id;
    const rest = {
      ...state,
      words: state.words.filter(isOther),
      frameWords: state.frameWords.filter(isOther),
      results: Object.fromEntries(Object.entries(state.results).filter(([id]) => id !== word.id)),
    };
    if (rest.words.length > 0) return move({ ...rest, ...cardOrBeyond(rest, state.index) });
    move(rest);
    return null;
  },
};

export const useLesson = () => useSyncExternalStore(subscribe, lesson.get, lesson.get);
