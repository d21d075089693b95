import * as v from 'valibot';
import { pronunciationLevel } from './core.records';
import { count, onlyMember, wireRecord } from './wire';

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
