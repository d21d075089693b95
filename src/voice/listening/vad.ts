/*
 * Decides from sound levels or model probabilities when speech begins and when a take is over.
 * Each detector settles the start in its own way, then passes further inputs to a shared timer,
 * which measures the silence and holds the state that callers read. After 'end' or 'noSpeech' a
 * push changes nothing more, so a new take needs a new detector.
 */
import type { SpeechSpan } from '@/sound/device.types';

const CALIBRATION_MS = 300;
const NOISE_CEILING_DB = -40;
const THRESHOLD_FLOOR_DB = -60;
const HANGOVER_DB = 3;
const SPEECH_DROP_DB = 15;
/** The first levels hold the noise of the microphone's opening. */
const OPENING_LEVELS = 2;
const RECENT_LEVELS = 50;
const VOICED_RUN = 2;
const TRAILING_FRACTION = 0.5;
const START_PROBABILITY = 0.5;
const KEEP_PROBABILITY = 0.35;

export type VadState = {
  phase: 'waiting' | 'speaking' | 'trailing' | 'end' | 'noSpeech';
  /** How much of the silence that ends a take has passed, from 0 to 1. */
  progress: number;
  /**
   * Null until speech is settled and after 'noSpeech'; `endMs` is the last voiced time, so the
   * closing silence isn't part of it.
   */
  speech: SpeechSpan | null;
};

/** All times are in milliseconds since the detector was made. */
export type VadOptions = {
  endSilenceMs: number;
  noSpeechMs: number;
  maxMs: number;
  maxSpeechMs: number;
  minSpeechMs: number;
  marginDb: number;
};

type VoiceDetector<Input extends number[]> = {
  /** Takes the inputs in the order of time. */
  push: (...input: Input) => VadState;
  /** Silence counts anew from `extraMs` after this time. */
  hold: (timeMs: number, extraMs: number) => VadState;
  readonly state: VadState;
};
export type EnergyDetector = VoiceDetector<[levelDb: number, timeMs: number]>;
export type NeuralDetector = VoiceDetector<[probability: number, frameStartMs: number, frameMs: number]>;

/** What both detectors share: from the start of speech on, how much silence ends it. */
function speechTimer({ endSilenceMs, maxMs, maxSpeechMs }: Omit<VadOptions, 'marginDb'>) {
  let state: VadState = { phase: 'waiting', progress: 0, speech: null };
  let heldUntil = 0;

  return {
    get state() {
      return state;
    },
    isOver: () => state.phase === 'end' || state.phase === 'noSpeech',
    begin(startMs: number, endMs: number) {
      state = { phase: 'speaking', progress: 0, speech: { startMs, endMs } };
    },
    giveUp() {
      state = { phase: 'noSpeech', progress: 0, speech: null };
    },
    // With `endSilenceMs` 1000 and the last voice at 2000, 2400 is still 'speaking', 2500 is
    // 'trailing' with progress 0.5, and 3000 is the end. The two upper limits end a take even in
    // the middle of a word.
    proceed({ startMs, endMs }: SpeechSpan, timeMs: number, isVoiced: boolean) {
      const speech = { startMs, endMs: isVoiced ? timeMs : endMs };
      const silence = timeMs - Math.max(speech.endMs, heldUntil);
      if (timeMs >= maxMs || timeMs - startMs >= maxSpeechMs || silence >= endSilenceMs) {
        state = { phase: 'end', progress: 1, speech };
      } else if (silence >= endSilenceMs * TRAILING_FRACTION) {
        state = { phase: 'trailing', progress: silence / endSilenceMs, speech };
      } else {
        state = { phase: 'speaking', progress: 0, speech };
      }
    },
    // The new time replaces an earlier hold, even one that reached further. A take that is over
    // stays over, and the upper limits aren't put off.
    hold(timeMs: number, extraMs: number) {
      heldUntil = timeMs + extraMs;
      if (state.phase === 'trailing') state = { ...state, phase: 'speaking', progress: 0 };
      return state;
    },
  };
}

const inOrder = (one: number, other: number) => one - other;

/** Keeps a list sorted, so that its median costs nothing. */
function insertSorted(sorted: number[], value: number) {
  let low = 0;
  let high = sorted.length;
  while (low < high) {
    const middle = (low + high) >> 1;
    if ((sorted[middle] ?? 0) < value) low = middle + 1;
    else high = middle;
  }
  sorted.splice(low, 0, value);
}

/**
 * The fraction must stay below 1, or the index falls past the end; an empty list gives undefined,
 * which the callers replace.
 */
const at = (sorted: readonly number[], fraction: number) => sorted[Math.floor(sorted.length * fraction)];

/** Hears speech by its level: it first measures the room, then follows the speaker's own loudness. */
export function createVad(options: VadOptions): EnergyDetector {
  const { noSpeechMs, maxMs, minSpeechMs, marginDb } = options;
  const timer = speechTimer(options);
  const room: number[] = [];
  const recent: number[] = [];
  let speechLevels: number[] = [];
  let levelsHeard = 0;
  let threshold: number | null = null;
  let candidateMs: number | null = null;
  let voicedRun = 0;

  // One level below the threshold throws the candidate away, so a short knock doesn't start a
  // take. While a candidate lasts, only `maxMs` counts and not `noSpeechMs`, so a late word can
  // still be settled.
  function awaitSpeech(level: number, timeMs: number, startThreshold: number) {
    if (level >= startThreshold) {
      candidateMs ??= timeMs;
      insertSorted(speechLevels, level);
      if (timeMs - candidateMs < minSpeechMs) {
        if (timeMs >= maxMs) timer.giveUp();
        return;
      }
      // The level that settles it weighs double.
      insertSorted(speechLevels, level);
      timer.begin(candidateMs, timeMs);
    } else {
      candidateMs = null;
      speechLevels = [];
      if (timeMs >= noSpeechMs || timeMs >= maxMs) timer.giveUp();
    }
  }

  function followSpeech(speech: SpeechSpan, level: number, timeMs: number, startThreshold: number) {
    // Sorts a copy, because `recent` must keep the order of time for `shift` to drop the oldest.
    const floor = at([...recent].sort(inOrder), 0.2) ?? startThreshold;
    const usual = at(speechLevels, 0.5) ?? startThreshold;
    // With a start threshold of -45, a margin of 10, a floor of -58 and a usual level of -30, the
    // room gives -48 - 3 = -51 and the speaker -45. The higher one counts, so sounds far below the
    // speaker's own loudness don't keep the take open.
    const voicedAbove = Math.max(Math.min(startThreshold, floor + marginDb) - HANGOVER_DB, usual - SPEECH_DROP_DB);
    voicedRun = level >= voicedAbove ? voicedRun + 1 : 0;
    const isVoiced = voicedRun >= VOICED_RUN;
    if (isVoiced) insertSorted(speechLevels, level);
    timer.proceed(speech, timeMs, isVoiced);
  }

  return {
    push(level, timeMs) {
      if (timer.isOver()) return timer.state;
      levelsHeard += 1;
      if (levelsHeard > OPENING_LEVELS) recent.push(level);
      if (recent.length > RECENT_LEVELS) recent.shift();
      if (timeMs < CALIBRATION_MS) {
        room.push(level);
        return timer.state;
      }
      // Set once, after calibration: a median of -55 with a margin of 10 gives -45, while a loud
      // room of -30 counts as -40 and gives -30.
      threshold ??= Math.max(
        THRESHOLD_FLOOR_DB,
        Math.min(at(room.sort(inOrder), 0.5) ?? THRESHOLD_FLOOR_DB, NOISE_CEILING_DB) + marginDb,
      );
      const { speech } = timer.state;
      if (speech === null) awaitSpeech(level, timeMs, threshold);
      else followSpeech(speech, level, timeMs, threshold);
      return timer.state;
    },
    hold: timer.hold,
    get state() {
      return timer.state;
    },
  };
}

/** Hears speech by the probability that a model gives to each frame. */
export function createNeuralVad(options: Omit<VadOptions, 'marginDb'>): NeuralDetector {
  const { noSpeechMs, maxMs, minSpeechMs } = options;
  const timer = speechTimer(options);
  let startRun = 0;

  return {
    push(probability, frameStartMs, frameMs) {
      if (timer.isOver()) return timer.state;
      const { speech } = timer.state;
      if (speech !== null) {
        // Going on takes less probability than starting, so a dip to 0.4 within a word still
        // counts as voice.
        timer.proceed(speech, frameStartMs, probability >= KEEP_PROBABILITY);
        return timer.state;
      }
      startRun = probability >= START_PROBABILITY ? startRun + 1 : 0;
      // With frames of 32 ms and `minSpeechMs` 100, the fourth frame in a row settles it; if that
      // one starts at 320, speech began at 320 - 3 * 32 = 224.
      if (startRun * frameMs >= minSpeechMs) timer.begin(frameStartMs - (startRun - 1) * frameMs, frameStartMs);
      else if (frameStartMs >= noSpeechMs || frameStartMs >= maxMs) timer.giveUp();
      return timer.state;
    },
    hold: timer.hold,
    get state() {
      return timer.state;
    },
  };
}
