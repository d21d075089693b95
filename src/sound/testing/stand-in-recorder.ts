import { wait } from '@/core/wait';
import type { OnLevel, RecorderService, Take, TakeVerdict } from '../device.types';
import { RecordingGivenUp } from '../recorder/recorder-error';

/**
 * A recorder for a fake clock: each of its operations takes some time, and it hears what the test says. Unless
 * that is all that counts, it hums: a silent one passes for dead.
 */
export function standInRecorder({ startMs = 50, stopMs = 50, canTrim = true, hums = true } = {}) {
  let onLevel: OnLevel | undefined;
  let isOpen = false;
  let cancelled = 0;
  let hum: ReturnType<typeof setInterval> | undefined;

  const device = {
    /** What was asked of it, in order. */
    log: [] as string[],
    verdict: 'ok' as TakeVerdict,
    durationMs: 3000,
    isCutOff: false,
    failure: null as Error | null,
    isOpen: () => isOpen,
    /** One buffer of 100 ms at this speech-band level. */
    hear(db: number, sampleRate = 16_000) {
      if (isOpen) onLevel?.(0.5, db, new Uint8Array(3200), sampleRate);
    },
  };

  async function run(name: string, ms: number) {
    device.log.push(name);
    await wait(ms);
    if (device.failure) throw device.failure;
  }

  function close() {
    isOpen = false;
    clearInterval(hum);
  }

  const recorder: RecorderService = {
    async start(listener) {
      const cancelledBefore = cancelled;
      await run('start', startMs);
      if (cancelled > cancelledBefore) throw new RecordingGivenUp();
      onLevel = listener;
      isOpen = true;
      if (hums) hum = setInterval(() => device.hear(-50), 100);
    },
    async stop(): Promise<Take> {
      await run('stop', stopMs);
      close();
      const summary = { noiseDb: -70, speechDb: -30, snrDb: 40, windows: 30 };
      const { durationMs, verdict, isCutOff } = device;
      return { uri: 'file:///take.wav', durationMs, summary, verdict, isCutOff };
    },
    async cancel() {
      device.log.push('cancel');
      cancelled += 1;
      await wait(stopMs);
      close();
    },
  };
  if (canTrim) {
    recorder.trim = async (take, { startMs: from, endMs: to }) => {
      device.log.push(`trim ${from}-${to}`);
      return { ...take, uri: 'file:///cut.wav', durationMs: 2000 };
    };
  }
  return { device, recorder };
}
