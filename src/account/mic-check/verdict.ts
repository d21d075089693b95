import type { Take } from '@/sound/device.types';
import { dbToUnit, isSilent, liveThresholds } from '@/sound/recorder/take-quality';

export type MicVerdict = 'silent' | 'tooQuiet' | 'tooNoisy' | 'ok';

export function micCheckResult({ summary, verdict }: Take): MicVerdict {
  // A test lasts seconds: if its take is too short, the microphone has stopped sending.
  if (isSilent(summary) || verdict === 'tooShort') return 'silent';
  return verdict;
}

export function voiceMeter({ summary: { speechDb } }: Take) {
  const { minSpeechDb } = liveThresholds();
  const level = speechDb >= minSpeechDb ? 'good' : 'bad';
  return { value: dbToUnit(speechDb), threshold: dbToUnit(minSpeechDb), level } as const;
}
