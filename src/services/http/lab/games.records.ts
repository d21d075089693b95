import * as v from 'valibot';
import { pronunciationLevel } from '../transport/core.records';
import { count, onlyMember, wireRecord } from '../transport/wire';
import type { PairWord } from './pairs.records';

const soundContrast = wireRecord({
  sound_a: v.string(),
  sound_b: v.string(),
  /** How well the learner tells the two sounds apart; "none" before the first round. */
  level: pronunciationLevel,
  /** Rounds played. */
  n: count,
});
export type SoundContrast = v.InferOutput<typeof soundContrast>;

export const catchSoundResponse = onlyMember('contrasts', v.array(soundContrast));

/** One round: the word of the pair that was played, and the one that the learner picked. */
export type CatchSoundRecord = { pairId: string; played: PairWord; picked: PairWord };
