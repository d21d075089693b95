import { useSyncExternalStore } from 'react';
import { createListeners } from '@/core/listeners';
import { clamp } from '@/core/numbers';
import { onTargetChange } from '@/core/target';
import type { ContentBundle, LabSentence } from '@/services/http/account/content.records';
import type { LabAssessment } from '@/services/http/lab/pronunciation-result.records';
import { onSessionEnd } from '@/shell/session-end';
import type { Take } from '@/sound/device.types';

/** Why a take wasn't graded. */
export type LabProblem = 'tooQuiet' | 'tooLoud' | 'offScript' | 'tooNoisy' | 'unclear';

export type LabSessionState = Readonly<{
  /** The place in the lab sentences; null for where the content starts. */
  index: number | null;
  /** The sentence that `result` belongs to; null for one that the learner wrote. */
  sentenceId: string | null;
  /**
   * Where the record screen stood at its last take. The screens above it go by this: new content may have come since
   * it opened, with other sentences at the same places.
   */
  position: LabPosition | null;
  result: LabAssessment | null;
  /** The take that got `result`: by now, another drill may have recorded something else. */
  take: Take | null;
  problem: LabProblem | null;
}>;

const EMPTY: LabSessionState = {
  index: null,
  sentenceId: null,
  position: null,
  result: null,
  take: null,
  problem: null,
};

let state = EMPTY;
const { subscribe, notify } = createListeners();

function replace(next: LabSessionState) {
  state = next;
  notify();
}

/** What the screens of the lab hand on to each other, for as long as the app runs. */
export const labSession = {
  get: () => state,
  set: (changes: Partial<LabSessionState>) => replace({ ...state, ...changes }),
  /** Moves on to the next sentence. False, and nothing changes, when this was the last one. */
  advance(index: number, total: number): boolean {
    if (index + 1 >= total) return false;
    replace({ ...EMPTY, index: index + 1 });
    return true;
  },
  reset: () => replace(EMPTY),
  subscribe,
};

onSessionEnd(labSession.reset);
// A block opens the melody, and a conversation a word, without a new take: neither may find another language's.
onTargetChange(() => replace({ ...EMPTY, index: state.index }));

export const useLabSession = () => useSyncExternalStore(labSession.subscribe, labSession.get, labSession.get);

/** The engine can't draw the melody of every take, and one word has none. */
export const hasMelody = ({ unavailable, words }: LabAssessment) =>
  words.length > 1 && !unavailable.includes('prosody');

/** What a screen of the lab needs of the content. */
export const hasLabSentences = ({ lab }: ContentBundle) => lab.sentences.length > 0;

export type LabPosition = { index: number; total: number; sentence: LabSentence };

/** Another language may have fewer sentences: the last one then stands for every place past the end. */
export function labPosition({ index: chosen }: LabSessionState, { lab }: ContentBundle): LabPosition {
  const total = lab.sentences.length;
  const index = clamp(chosen ?? lab.startIndex, 0, Math.max(total - 1, 0));
  const sentence = lab.sentences[index];
  if (!sentence) throw new Error('the lab has no sentences');
  return { index, total, sentence };
}

export const useLabPosition = (content: ContentBundle) => labPosition(useLabSession(), content);
