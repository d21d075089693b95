/*
 * Feeds made-up levels and probabilities to the two detectors of speech and checks the phase, the
 * progress of the closing silence and the times of the speech they report. Time comes only from
 * the numbers passed to `push`, so nothing here waits. The last part sends pure tones through the
 * meter for the band of speech and compares their levels.
 */
import { speechBand } from '@/sound/recorder/speech-band';
import { createNeuralVad, createVad, type VadOptions } from './vad';

const OPTIONS: VadOptions = {
  endSilenceMs: 1400,
  noSpeechMs: 8000,
  maxMs: 15_000,
  maxSpeechMs: 15_000,
  minSpeechMs: 200,
  marginDb: 12,
};

const QUIET = -70;
const VOICE = -25;

/** Plays levels to a detector, one every 100 ms, and tells what it made of the last one. */
function listen(levels: readonly number[], options: Partial<VadOptions> = {}) {
  const vad = createVad({ ...OPTIONS, ...options });
  levels.forEach((level, index) => {
    // The index gives the time: the sixth level, for example, comes at 500 ms.
    vad.push(level, index * 100);
  });
  return vad;
}
const repeat = (level: number, times: number) => Array<number>(times).fill(level);

describe('by level', () => {
  it('starts with the first of the loud levels, and only when they last', () => {
    // Two loud levels span 500 to 600 ms, which is short of `minSpeechMs`; the third, at 700 ms,
    // completes the 200.
    const before = [...repeat(QUIET, 5), VOICE, VOICE];
    expect(listen(before).state.phase).toBe('waiting');
    expect(listen([...before, VOICE]).state).toEqual({
      phase: 'speaking',
      progress: 0,
      speech: { startMs: 500, endMs: 700 },
    });
    // One quiet level breaks the run, and the two loud ones after it span only 100 ms.
    expect(listen([...before, QUIET, VOICE, VOICE]).state.phase).toBe('waiting');
  });

  // In the middle rows the threshold is the room's level plus the margin of 12: -70 gives -58. The
  // outer rows show its limits: -60 instead of -68, and -28 instead of -18.
  it.each([
    ['a silent room', -80, -60],
    ['a quiet room', -70, -58],
    ['a room with some noise', -50, -38],
    ['a loud room', -30, -28],
  ])('hears speech in %s from its margin above the noise on', (_, room, threshold) => {
    const said = (level: number) => listen([...repeat(room, 3), ...repeat(level, 3)]).state.phase;
    expect(said(threshold)).toBe('speaking');
    expect(said(threshold - 0.1)).toBe('waiting');
  });

  it('expects a quiet room when the first level comes late', () => {
    const vad = createVad(OPTIONS);
    // Were the first -48 taken for the noise of the room, the threshold would be -36 and this
    // voice would go unheard.
    for (const time of [300, 400, 500]) vad.push(-48, time);
    expect(vad.state.phase).toBe('speaking');
  });

  it('ends after the silence, and tells how far that has come', () => {
    // The voice ends at 1400 ms. Six quiet levels reach 2000 ms and don't count as trailing yet;
    // the seventh makes 700 of 1400 ms, so progress is 0.5, and the fourteenth completes it.
    const spoken = [...repeat(QUIET, 5), ...repeat(VOICE, 10)];
    expect(listen([...spoken, ...repeat(QUIET, 6)]).state).toMatchObject({ phase: 'speaking', progress: 0 });
    expect(listen([...spoken, ...repeat(QUIET, 7)]).state).toMatchObject({ phase: 'trailing', progress: 0.5 });
    const vad = listen([...spoken, ...repeat(QUIET, 14)]);
    expect(vad.state).toEqual({ phase: 'end', progress: 1, speech: { startMs: 500, endMs: 1400 } });
    // After the end a further level changes nothing: the very same state object comes back.
    expect(vad.push(VOICE, 3000)).toBe(vad.state);
  });

  it('goes on when the learner speaks again, but not for a single click', () => {
    const paused = [...repeat(QUIET, 5), ...repeat(VOICE, 10), ...repeat(QUIET, 8)];
    expect(listen([...paused, VOICE]).state.phase).toBe('trailing');
    // It takes two loud levels in a row to resume, and the speech then lasts until the second, at
    // 2400 ms.
    expect(listen([...paused, VOICE, VOICE]).state).toMatchObject({ phase: 'speaking', speech: { endMs: 2400 } });
  });

  it('takes noise far below the voice for silence', () => {
    const spoken = [...repeat(-80, 5), ...repeat(VOICE, 10)];
    // Both levels are well above the room's -80. What tells them apart is the distance to the
    // voice at -25: 16 dB below is silence, 14 dB is still speech.
    expect(listen([...spoken, ...repeat(-41, 14)]).state.phase).toBe('end');
    expect(listen([...spoken, ...repeat(-39, 14)]).state.phase).toBe('speaking');
  });

  it('gives up at the first quiet level after the time without speech', () => {
    expect(listen(repeat(QUIET, 80)).state.phase).toBe('waiting');
    expect(listen(repeat(QUIET, 81)).state).toEqual({ phase: 'noSpeech', progress: 0, speech: null });
    // The 81st level comes at 8000 ms, when time is up. A loud one there may be the start of
    // speech, so the detector waits on.
    expect(listen([...repeat(QUIET, 80), VOICE]).state.phase).toBe('waiting');
  });

  it('ends endless speech at its limit', () => {
    // The limit counts from the start of the speech, not of the listening: 500 + 5000 = 5500 ms.
    const vad = listen([...repeat(QUIET, 5), ...repeat(VOICE, 51)], { maxSpeechMs: 5000 });
    expect(vad.state).toMatchObject({ phase: 'end', speech: { startMs: 500, endMs: 5500 } });
  });
});

describe('by the probability of a model', () => {
  const FRAME = 32;
  function hear(probabilities: readonly number[], options: Partial<VadOptions> = {}) {
    const vad = createNeuralVad({ ...OPTIONS, ...options });
    probabilities.forEach((probability, index) => {
      vad.push(probability, index * FRAME, FRAME);
    });
    return vad;
  }

  it('starts with the first of seven frames in a row', () => {
    // A frame counts with its length: six last 192 ms, too short for the 200, and seven last 224.
    // `endMs` is where the last frame begins, 16 * 32 = 512.
    expect(hear([...repeat(0, 10), ...repeat(0.6, 6)]).state.phase).toBe('waiting');
    expect(hear([...repeat(0, 10), ...repeat(0.6, 7)]).state).toMatchObject({
      phase: 'speaking',
      speech: { startMs: 320, endMs: 512 },
    });
  });

  it('keeps going on a lower probability than it starts on', () => {
    const spoken = [...repeat(0.6, 7), ...repeat(0.35, 60)];
    expect(hear(spoken).state.phase).toBe('speaking');
    // 0.35 still counts as speech and 0.34 doesn't. 44 frames make 1408 ms of silence, the first
    // count to pass 1400.
    expect(hear([...spoken, ...repeat(0.34, 44)]).state.phase).toBe('end');
  });

  it('gives up without speech', () => {
    // 0.4 would keep speech going, but can't start it. Frame 251 begins at 250 * 32 = 8000 ms.
    expect(hear(repeat(0.4, 250)).state.phase).toBe('waiting');
    expect(hear(repeat(0.4, 251)).state.phase).toBe('noSpeech');
  });
});

it('lets a learner who is not done go on', () => {
  const vad = listen([...repeat(QUIET, 5), ...repeat(VOICE, 10), ...repeat(QUIET, 10)]);
  expect(vad.state.phase).toBe('trailing');
  // The silence counts anew once the hold is over: 2500 + 4000 + 1400 = 7900 ms, where the end
  // comes below.
  expect(vad.hold(2500, 4000)).toMatchObject({ phase: 'speaking', progress: 0 });
  expect(vad.push(QUIET, 7800).phase).toBe('trailing');
  expect(vad.push(QUIET, 7900).phase).toBe('end');
});

describe('the band of speech', () => {
  const RATE = 16_000;
  const tone = (hz: number, from: number, count: number) =>
    new Uint8Array(
      Int16Array.from({ length: count }, (_, index) =>
        Math.round(16_384 * Math.sin((2 * Math.PI * hz * (from + index)) / RATE)),
      ).buffer,
    );

  it.each([
    [100, -62],
    [600, -6],
    [1000, -1],
    [3400, -3],
    [6000, -19.5],
  ])('hears a tone of %i Hz %d dB softer', (hz, change) => {
    const meter = speechBand(RATE);
    // The parts continue one wave without a jump. Only the last is compared, when the meter has
    // had 400 ms to settle.
    const levels = [0, 1, 2, 3, 4].map((part) => meter(tone(hz, part * 1600, 1600)));
    // The level of the unfiltered tone, a sine at half of full scale: about -9 dB.
    const plain = 20 * Math.log10(0.5 / Math.SQRT2);
    // A precision of -0.3 allows a difference of about 1 dB.
    expect((levels.at(-1) ?? 0) - plain).toBeCloseTo(change, -0.3);
  });

  it('hears the same, however the sound is cut into buffers', () => {
    const whole = speechBand(RATE);
    const halves = speechBand(RATE);
    whole(tone(800, 0, 1600));
    halves(tone(800, 0, 700));
    halves(tone(800, 700, 900));
    // The third buffer is compared because its level also depends on what the meter kept from the
    // earlier ones.
    expect(halves(tone(800, 1600, 1600))).toBeCloseTo(whole(tone(800, 1600, 1600)), 9);
    expect(speechBand(RATE)(new Uint8Array(0))).toBe(-90);
  });
});
