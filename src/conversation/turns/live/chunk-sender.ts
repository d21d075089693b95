import { isWorthResending } from '@/services/errors';
import { beforeResend } from '../failures';

type ChunkSenderOptions = { maxInFlight: number; upload: (n: number, bytes: Uint8Array) => Promise<void> };

/** Uploads chunks in their order, a few at a time, and keeps them all: the gateway may ask for any of them again. */
export function createChunkSender({ maxInFlight, upload }: ChunkSenderOptions) {
  const chunks: Uint8Array[] = [];
  const queue: number[] = [];
  const drainWaiters: (() => void)[] = [];
  let inFlight = 0;
  let hasFailed = false;
  let isStopped = false;

  async function send(n: number) {
    const bytes = chunks[n];
    if (!bytes || hasFailed || isStopped) return;
    try {
      await upload(n, bytes).catch(async (error: unknown) => {
        if (!isWorthResending(error)) throw error;
        await beforeResend();
        if (!isStopped) await upload(n, bytes);
      });
    } catch {
      hasFailed = true;
    }
  }

  function serve() {
    for (const n of queue.splice(0, Math.max(1, maxInFlight) - inFlight)) {
      inFlight += 1;
      void send(n).then(() => {
        inFlight -= 1;
        serve();
      });
    }
    if (inFlight === 0) for (const release of drainWaiters.splice(0)) release();
  }

  const drain = () => (inFlight === 0 ? Promise.resolve() : new Promise<void>((done) => drainWaiters.push(done)));

  return {
    count: () => chunks.length,
    /** A chunk has failed for good; later ones aren't sent. */
    hasFailed: () => hasFailed,
    add(bytes: Uint8Array) {
      queue.push(chunks.push(bytes) - 1);
      serve();
    },
    drain,
    /** Sends again what the gateway misses, or everything when it names nothing usable. False when that fails too. */
    async repair(missing: unknown): Promise<boolean> {
      await drain();
      const all = [...chunks.keys()];
      const named = Array.isArray(missing) ? all.filter((n) => missing.includes(n)) : [];
      hasFailed = false;
      await Promise.all((named.length > 0 ? named : all).map(send));
      return !hasFailed && !isStopped;
    },
    stop() {
      isStopped = true;
    },
  };
}
