import type { ServiceError } from '@/services/errors';
import { hasCode } from '@/services/errors';
import type { TurnOutcome } from '@/services/http/conversation/conversation.records';
import type { LiveCommit, LiveTurns, SpokenLanguage } from '@/services/http/conversation/conversation.types';
import type { SpeechSpan } from '@/sound/device.types';
import type { LiveTurn } from '@/voice/listening/live-turn.types';
import { FAST_FAIL_MS } from '../failures';
import { newLiveTurnId } from '../ids';
import { createChunkSender } from './chunk-sender';
import { createChunker } from './chunker';

type FallbackReason = 'not_started' | 'chunk_failed' | 'unsupported' | 'network' | 'chunks_missing';

/** The live turn can't deliver its outcome, but the same take as a whole file may. */
class LiveFallback extends Error {
  override name = 'LiveFallback';

  constructor(readonly reason: FallbackReason) {
    super(`live turn fallback: ${reason}`);
  }
}

export type LiveTurnOptions = {
  transport: Omit<LiveTurns, 'heard'> & Partial<Pick<LiveTurns, 'heard'>>;
  sessionId: string;
  requestId: string;
  chunkMs: number;
  rate?: number;
  /** Asks, with the commit, for the text of the whole turn. */
  wantHeard: boolean;
  onText?: (text: string, final: boolean) => void;
  /** Read at the commit. */
  spoken?: () => SpokenLanguage | undefined;
  /** The detector notices speech a little late: so much before it is uploaded too. */
  preRollMs?: number;
  maxInFlight?: number;
  fastFailMs?: number;
  tid?: string;
};

/** What listening feeds, and what the conversation then takes the answer from. */
export type LiveUpload = LiveTurn & {
  readonly requestId: string;
  readonly tid: string;
  /** When the latest commit went out; 0 before. */
  readonly sentAt: number;
  outcome: () => Promise<TurnOutcome>;
};

const missesChunks = (error: unknown): error is ServiceError =>
  hasCode(error, 'validation_error') && error.params.reason === 'chunks_missing';

/** Uploads one turn while it is being spoken, so that the answer can follow its end closely. */
export function createLiveTurn(options: LiveTurnOptions): LiveUpload {
  const { transport, sessionId, requestId, chunkMs, onText, tid = newLiveTurnId() } = options;
  const { rate = 16_000, preRollMs = 400, maxInFlight = 4, fastFailMs = FAST_FAIL_MS } = options;
  let result: Promise<TurnOutcome> | null = null;
  let isCancelled = false;
  let sentAt = 0;
  /** Answers overtake each other: a partial text of an earlier chunk than this one is out of date. */
  let newestText = -1;

  const sender = createChunkSender({
    maxInFlight,
    async upload(n, bytes) {
      const text = (await transport.chunk(sessionId, tid, n, bytes))?.text;
      if (!text || isCancelled || n < newestText) return;
      newestText = n;
      onText?.(text, false);
    },
  });
  const chunker = createChunker({ rate, chunkMs, onChunk: sender.add });
  const isOpen = () => result === null && !isCancelled;

  function begin(speechStartMs: number) {
    if (isOpen() && chunker.startMs() === null) chunker.start(speechStartMs - preRollMs);
  }

  function cancel() {
    if (isCancelled) return;
    isCancelled = true;
    chunker.drop();
    sender.stop();
    if (sender.count() > 0) transport.cancel(sessionId, tid).catch(() => {});
  }

  function giveUp(reason: FallbackReason) {
    cancel();
    return new LiveFallback(reason);
  }

  function sendCommit(body: LiveCommit) {
    sentAt = Date.now();
    return transport.commit(sessionId, tid, body, requestId);
  }

  async function askWhatWasHeard() {
    if (!options.wantHeard || !onText || !transport.heard) return;
    newestText = Number.POSITIVE_INFINITY;
    const text = await transport.heard(sessionId, tid).catch(() => null);
    if (text && !isCancelled) onText(text, true);
  }

  async function commit(speech: SpeechSpan): Promise<TurnOutcome> {
    chunker.flush();
    if (sender.count() === 0) throw giveUp('not_started');
    if (sender.hasFailed()) {
      await sender.drain();
      throw giveUp('chunk_failed');
    }
    const inUpload = (ms: number) => Math.max(0, Math.round(ms - (chunker.startMs() ?? 0)));
    const body: LiveCommit = {
      chunks: sender.count(),
      speechStartMs: inUpload(speech.startMs),
      speechEndMs: inUpload(speech.endMs),
      spoken: options.spoken?.(),
    };
    try {
      // At once, ahead of the chunks that are still on their way: the gateway tells what it misses.
      const answer = sendCommit(body);
      void askWhatWasHeard();
      return await answer;
    } catch (error) {
      if (missesChunks(error)) return repair(body, error.params.missing);
      if (hasCode(error, 'not_found')) throw new LiveFallback('unsupported');
      if (hasCode(error, 'network') && Date.now() - sentAt < fastFailMs) throw giveUp('network');
      throw error;
    }
  }

  async function repair(body: LiveCommit, missing: unknown): Promise<TurnOutcome> {
    if (!(await sender.repair(missing))) throw giveUp('chunks_missing');
    return sendCommit(body).catch((error: unknown) => {
      throw missesChunks(error) ? giveUp('chunks_missing') : error;
    });
  }

  return {
    requestId,
    tid,
    get started() {
      return chunker.startMs() !== null;
    },
    get sentAt() {
      return sentAt;
    },
    push(pcm) {
      if (isOpen()) chunker.push(pcm);
    },
    begin,
    end(speech) {
      if (!isOpen()) return;
      begin(speech.startMs);
      result = commit(speech);
      // Whoever asks for the outcome hears of its failure; perhaps nobody does.
      result.catch(() => {});
    },
    outcome: () => result ?? Promise.reject(new LiveFallback('not_started')),
    cancel,
  };
}

/** The outcome of a live turn or, where the live road is closed, that of the whole take. */
export async function liveOrFile(
  live: LiveUpload,
  sendFile: () => Promise<TurnOutcome>,
  onFallback?: (fallback: LiveFallback) => void,
): Promise<TurnOutcome> {
  try {
    return await live.outcome();
  } catch (error) {
    if (!(error instanceof LiveFallback)) throw error;
    onFallback?.(error);
    return sendFile();
  }
}
