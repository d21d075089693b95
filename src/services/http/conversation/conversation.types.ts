import type { LiveText, TurnOutcome } from './conversation.records';
export type StartOptions = {
  mode?: 'scenario' | 'free';
  /** The id is that of one of the learner's own scenarios. */
  custom?: boolean;
  floor?: number;
  /** For the sample data only, like `resumeAt`: the gateway hears the language with every request. */
  uiLocale?: string;
  resumeAt?: string;
};

/** The language that the learner says to be speaking: the target, or their first one. */
export type SpokenLanguage = 'target' | 'l1';

export type LiveCommit = {
  chunks: number;
  /** Where the learner speaks, in whole milliseconds from the first byte of chunk 0. */
  speechStartMs?: number;
  speechEndMs?: number;
  spoken?: SpokenLanguage;
};

/** Sends a turn while it is being spoken: 16-bit mono samples at 16 kHz, cut into numbered chunks. */
export type LiveTurns = {
  /** In any order, several at a time, and again if need be. */
  chunk: (sessionId: string, turnId: string, n: number, bytes: Uint8Array) => Promise<LiveText | undefined>;
  /** The final transcript; null when there is none. */
  heard: (sessionId: string, turnId: string) => Promise<string | null>;
  commit: (sessionId: string, turnId: string, turn: LiveCommit, requestId: string) => Promise<TurnOutcome>;
  cancel: (sessionId: string, turnId: string) => Promise<void>;
};
