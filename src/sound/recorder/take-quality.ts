import { clamp } from '@/core/numbers';
import { getConfig } from '@/core/remote-config';
import { DEFAULT_CONFIG } from '@/core/remote-config-record';
import type { SpeechSpan, Take, TakeSummary, TakeVerdict } from '../device.types';
import { RecorderError } from './recorder-error';
import { samplesOf } from './wav';

// Every level here is in dB below full scale.
export const SILENCE_DB = -90;
const METER_FLOOR_DB = -60;
const METER_SPAN_DB = 50;
const ENV_SNR_MARGIN_DB = 6;

type Thresholds = typeof DEFAULT_CONFIG.audio;

/** The defaults, whatever the gateway has sent since. */
export const THRESHOLDS: Readonly<Thresholds> = { ...DEFAULT_CONFIG.audio };

/** What counts now: a new configuration holds from the next judgement on. */
export const liveThresholds = (): Readonly<Thresholds> => getConfig().audio;

/** The level of samples whose squares, as parts of full scale, have this mean. */
export const levelOf = (meanSquare: number) =>
  meanSquare > 0 ? Math.max(SILENCE_DB, 10 * Math.log10(meanSquare)) : SILENCE_DB;

export function rmsDbfs(pcm: Uint8Array): number {
  const samples = samplesOf(pcm);
  const count = samples.length;
  let sum = 0;
  for (let index = 0; index < count; index += 1) {
    const sample = samples[index] ?? 0;
    sum += sample * sample;
  }
  return count === 0 ? SILENCE_DB : levelOf(sum / count / 2 ** 30);
}

/** A level as a meter shows it, from 0 to 1. */
export const dbToUnit = (db: number) => clamp((db - METER_FLOOR_DB) / METER_SPAN_DB, 0, 1);
export const unitToDb = (value: number) => value * METER_SPAN_DB + METER_FLOOR_DB;

function percentile(levels: readonly number[], fraction: number): number {
  const sorted = [...levels].sort((one, other) => one - other);
  return sorted[Math.round((sorted.length - 1) * fraction)] ?? SILENCE_DB;
}

/** Sums up a take from the levels of its buffers: the quiet ones tell the room, the loud ones the voice. */
export function summarize(levels: readonly number[]): TakeSummary {
  const noiseDb = percentile(levels, 0.1);
  const speechDb = percentile(levels, 0.9);
  return { noiseDb, speechDb, snrDb: speechDb - noiseDb, windows: levels.length };
}

/** The same, with the voice measured only where the learner speaks. */
export function spanSummary(levels: readonly number[], durationMs: number, span: SpeechSpan): TakeSummary {
  const whole = summarize(levels);
  if (durationMs <= 0) return whole;
  const windowAt = (ms: number) => (ms / durationMs) * levels.length;
  const first = Math.max(0, Math.floor(windowAt(span.startMs)));
  const end = Math.min(levels.length, Math.ceil(windowAt(span.endMs)));
  if (end <= first) return whole;
  const speechDb = percentile(levels.slice(first, end), 0.9);
  return { ...whole, speechDb, snrDb: speechDb - whole.noiseDb };
}

export function assessTake(durationMs: number, { speechDb, snrDb, windows }: TakeSummary): TakeVerdict {
  const { minDurationMs, minSpeechDb, minSnrDb } = liveThresholds();
  if (durationMs < minDurationMs || windows === 0) return 'tooShort';
  if (speechDb < minSpeechDb) return 'tooQuiet';
  return snrDb < minSnrDb ? 'tooNoisy' : 'ok';
}

/** Quieter than any room: so sounds a microphone that the system has muted. */
export const isSilence = (db: number) => db <= SILENCE_DB + 1;

/** Whether the microphone gave nothing but silence. */
export const isSilent = ({ speechDb, windows }: TakeSummary) => windows === 0 || isSilence(speechDb);

/** What is wrong with a take that is too poor to be sent. */
export function faultOf({ summary, verdict }: Take): RecorderError {
  if (isSilent(summary)) return new RecorderError('silent');
  return new RecorderError(verdict === 'tooQuiet' ? 'tooQuiet' : 'tooNoisy');
}

export function environmentFromTake({ noiseDb, snrDb }: TakeSummary): 'quiet' | 'noisy' {
  const { quietNoiseDb, minSnrDb } = liveThresholds();
  return noiseDb > quietNoiseDb && snrDb < minSnrDb + ENV_SNR_MARGIN_DB ? 'noisy' : 'quiet';
}

/** A noise level and the limit that it should stay below, both as a meter shows them. */
export const noiseMeter = (noiseDb: number) => ({
  value: dbToUnit(noiseDb),
  threshold: dbToUnit(liveThresholds().maxNoiseDb),
});
