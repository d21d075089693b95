import { services } from '@/services';
import { logFailure } from '@/services/diagnostics-log';
import type { MicInput, Take } from '@/sound/device.types';
import { isCancelled, isRefusal, MicrophoneSilent } from '@/sound/recorder/recorder-error';
import { summarize } from '@/sound/recorder/take-quality';
import { type MicVerdict, micCheckResult } from './verdict';

export const TEST_SECONDS = 4;

export type MicTestState =
  | { kind: 'idle' }
  | { kind: 'recording'; left: number }
  | { kind: 'done'; take: Take; result: MicVerdict }
  | { kind: 'error'; failure: unknown };

type Watcher = {
  onState: (state: MicTestState) => void;
  onLevel: (level: number) => void;
  /** The permission has been taken away since it was read. */
  onRefused: () => void;
};

type Run = { timer?: ReturnType<typeof setTimeout>; isStopping: boolean };

/** To a lesson a microphone that sends nothing is a failure. Here it is a finding. */
function silenceAsTake(error: unknown): Take {
  if (!(error instanceof MicrophoneSilent)) throw error;
  return { uri: null, durationMs: 0, summary: summarize([]), verdict: 'tooShort' };
}

/** Records a few seconds through the recorder that every lesson uses, and says what it heard. One run at a time. */
export function createMicTest({ onState, onLevel, onRefused }: Watcher) {
  let current: Run | null = null;

  function end(run: Run, state: MicTestState) {
    if (run !== current) return;
    current = null;
    onState(state);
  }

  function fail(run: Run, error: unknown) {
    if (run !== current) return;
    if (isCancelled(error)) return end(run, { kind: 'idle' });
    logFailure('micCheck.recorder', error);
    if (!isRefusal(error)) return end(run, { kind: 'error', failure: error });
    current = null;
    onRefused();
  }

  async function finish(run: Run, input: MicInput | null) {
    run.isStopping = true;
    const take = await services.recorder.stop().catch(silenceAsTake);
    const result = micCheckResult(take);
    const event = Object.assign(new Error(`kind=${input?.kind ?? 'unknown'}`), { code: result });
    logFailure('micCheck.result', event, take);
    end(run, { kind: 'done', take, result });
  }

  async function record(run: Run, input: MicInput | null) {
    await services.recorder.start((level) => run === current && onLevel(level));
    for (let left = TEST_SECONDS; left > 0 && run === current; left -= 1) {
      onState({ kind: 'recording', left });
      await new Promise((resolve) => {
        run.timer = setTimeout(resolve, 1000);
      });
    }
    if (run === current) await finish(run, input);
  }

  return {
    /** `input` is the microphone in use, for the log. */
    start(input: MicInput | null) {
      if (current !== null) return;
      const run: Run = { isStopping: false };
      current = run;
      onLevel(0);
      record(run, input).catch((error) => fail(run, error));
    },
    /** Gives up a running test. Without one it leaves the recorder alone, which may be another screen's by now. */
    cancel() {
      if (current === null) return;
      clearTimeout(current.timer);
      if (!current.isStopping) void services.recorder.cancel();
      end(current, { kind: 'idle' });
    },
  };
}
