import type { AudioMode } from './mode.types';

/** A page records and plays as it likes. */
export async function setAudioMode(_mode: AudioMode): Promise<void> {}
