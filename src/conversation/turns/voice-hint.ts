import { KEYS, storage, useStored } from '@/core/storage';

const HINTED_TURNS = 2;

const handsFreeTurns = () => storage.getNumber(KEYS.voiceHintTurns) ?? 0;

export const countHandsFreeTurn = () => storage.set(KEYS.voiceHintTurns, handsFreeTurns() + 1);

/** A learner who has hardly talked hands-free yet is told that there is nothing to tap. */
export const useIsNewToHandsFree = () => useStored(handsFreeTurns) < HINTED_TURNS;
