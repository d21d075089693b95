import { clamp } from '@/core/numbers';
import { KEYS, storage, useStored } from '@/core/storage';

export const SPEECH_RATE_MIN = 0.5;
export const SPEECH_RATE_MAX = 1;
export const SPEECH_RATE_STEP = 0.05;

/** The nearest rate that the slider offers, as an exact number of hundredths. */
export function normalizeSpeechRate(value: number | undefined): number {
  if (value === undefined || !Number.isFinite(value)) return 1;
  const limited = clamp(value, SPEECH_RATE_MIN, SPEECH_RATE_MAX);
  return Math.round(Math.round(limited / SPEECH_RATE_STEP) * SPEECH_RATE_STEP * 100) / 100;
}

/** How fast model audio plays, read when a play starts. */
export const getSpeechRate = () => normalizeSpeechRate(storage.getNumber(KEYS.voiceRate));
const setSpeechRate = (rate: number) => storage.set(KEYS.voiceRate, normalizeSpeechRate(rate));

export function useSpeechRate(): [number, (rate: number) => void] {
  return [useStored(getSpeechRate), setSpeechRate];
}
