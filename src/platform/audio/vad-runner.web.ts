import type { VadRunner } from './vad-runner.types';

/** No browser carries the model: the end of speech is told by the level alone. */
export const vadRunner = (): VadRunner | null => null;
export const vadModel = async (): Promise<string> => '';
