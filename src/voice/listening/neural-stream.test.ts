/*
 * Runs the Silero stream against a fake runner and checks how pushed PCM is cut into frames, how
 * the model is loaded, and what a failed load leaves behind. Each test gets its own copy of the
 * module through `onDevice`, then awaits `preloadSilero` where a stream needs the model.
 */
import type { VadRunner } from '@/platform/audio/vad-runner.types';

type Stream = typeof import('./neural-stream');

/** Loads the module anew on a device with this runner, since it keeps what it found for the app's whole life. */
function onDevice(runner: VadRunner): Stream {
  // `loading` and `loaded` live at module level, so a model loaded in one test would still be
  // there in the next. The mock has to be in place before the `require` runs the module.
  jest.resetModules();
  jest.doMock('@/platform/audio/vad-runner', () => ({
    vadRunner: () => runner,
    vadModel: async () => 'file:///model',
  }));
  return require('./neural-stream');
}

/** Answers every frame with its first and last sample, and the first of its context. */
function createRunner() {
  const inputs: number[][] = [];
  const runner: VadRunner = {
    load: jest.fn(async () => {}),
    reset: jest.fn(),
    run: (input) => {
      // The stream reuses one input array for every frame, so the numbers are copied out during
      // the call.
      inputs.push([input[0] ?? 0, input[64] ?? 0, input[575] ?? 0]);
      return inputs.length / 10;
    },
  };
  return { runner, inputs };
}

/** Samples that count up, as parts of full scale. */
const count = (from: number, length: number) =>
  new Uint8Array(Int16Array.from({ length }, (_, index) => from + index).buffer);
/**
 * Dividing by a power of two keeps these small integers exact as 32-bit floats, so the comparison
 * needs no tolerance.
 */
const scaled = (...samples: number[]) => samples.map((sample) => sample / 32_768);

it('gives every whole frame its probability, with the end of the last frame as context', async () => {
  const { runner, inputs } = createRunner();
  const heard: number[][] = [];
  const { preloadSilero, createSileroStream } = onDevice(runner);
  await preloadSilero();
  const stream = createSileroStream((...answer) => heard.push(answer));
  // 1000 samples complete one frame of 512 and leave 488 waiting; the next push completes the
  // second frame with its 24th sample.
  stream?.push(count(1, 1000));
  expect(heard).toEqual([[0.1, 0]]);
  stream?.push(count(1001, 100));
  expect(heard).toEqual([
    [0.1, 0],
    [0.2, 1],
  ]);
  // The second context starts at sample 449, since 512 - 64 samples of the first frame precede it.
  expect(inputs).toEqual([scaled(0, 1, 512), scaled(449, 513, 1024)]);
  expect(stream?.stats().frames).toBe(2);
});

it('loads the model once, lets no recording wait for it, and resets it for each', async () => {
  const { runner } = createRunner();
  const { preloadSilero, createSileroStream } = onDevice(runner);
  // This call finds no model and returns before any reset, but it starts the load that the next
  // line awaits.
  expect(createSileroStream(() => {})).toBeNull();
  await preloadSilero();
  createSileroStream(() => {});
  createSileroStream(() => {});
  expect(runner.load).toHaveBeenCalledTimes(1);
  expect(runner.load).toHaveBeenCalledWith('file:///model');
  expect(runner.reset).toHaveBeenCalledTimes(2);
});

it('warns of a model that fails to load, and does not try again', async () => {
  const warn = jest.spyOn(console, 'warn').mockImplementation(() => {});
  const { runner } = createRunner();
  runner.load = jest.fn(async () => {
    throw new Error('no such file');
  });
  const { preloadSilero, createSileroStream } = onDevice(runner);
  await preloadSilero();
  expect(createSileroStream(() => {})).toBeNull();
  // The failed load still settled the shared promise, so this gets the same one back.
  await preloadSilero();
  expect(runner.load).toHaveBeenCalledTimes(1);
  expect(warn.mock.calls).toEqual([['[silero]', 'no such file']]);
  warn.mockRestore();
});
