import { baseLanguage } from '@/core/language-tag';
import { createListeners } from '@/core/listeners';
import { getTargetPack, onTargetChange } from '@/core/target';
import { listVoices } from '@/platform/audio/speech';
import type { SpeechVoice } from '@/platform/audio/speech.types';

/** Whether the phone can speak the target language; unknown when it lists no voices at all. */
export type DeviceVoiceStatus = 'ok' | 'missing' | 'unknown';

// They hold the question itself, so that everybody who asks while it runs shares the answer.
const sampleVoices = new Map<string, Promise<string | undefined>>();
const statuses = new Map<string, Promise<DeviceVoiceStatus>>();
const { subscribe, notify } = createListeners();

/** How a target language is spoken: `language` for the speech voice, `tag` to choose among its voices. */
export type SampleLanguage = { language: string; tag: string };

export function sampleLanguage(): SampleLanguage {
  const { android, ios } = getTargetPack().deviceTts;
  return { language: android, tag: ios };
}

export const normalisedTag = (tag: string) => tag.toLowerCase().replace('_', '-');

export const needsNetwork = (voice: SpeechVoice) => /network/i.test(voice.id);

/** Best first: the exact region, then voices on the phone itself, then the better ones. */
function rank(voices: SpeechVoice[], language: string, tag?: string): SpeechVoice[] {
  const isExact = (voice: SpeechVoice) => tag !== undefined && normalisedTag(voice.language) === normalisedTag(tag);
  const score = (voice: SpeechVoice) =>
    (isExact(voice) ? 4 : 0) + (needsNetwork(voice) ? 0 : 2) + (voice.quality === 'enhanced' ? 1 : 0);
  // Never by the base of the tag: Cantonese is "zh-HK" to iOS and "yue" to Android, and any other "zh" is Mandarin.
  return voices
    .filter((voice) => isExact(voice) || baseLanguage(voice.language) === baseLanguage(language))
    .sort((one, other) => score(other) - score(one));
}

/** The best voice for model audio in this language, if there is one. */
export function pickSampleVoice({ language, tag }: SampleLanguage): Promise<string | undefined> {
  const key = `${language} ${tag}`;
  let choice = sampleVoices.get(key);
  if (!choice) {
    choice = listVoices().then(
      (voices) => rank(voices, language, tag)[0]?.id,
      () => undefined,
    );
    sampleVoices.set(key, choice);
  }
  return choice;
}

/** The voice that explains the screens: null when the phone has voices, but none of this language. */
export async function pickGuideVoice(language: string): Promise<{ voiceId?: string } | null> {
  const voices = await listVoices().catch(() => []);
  const best = rank(voices, language)[0];
  if (best) return { voiceId: best.id };
  return voices.length === 0 ? {} : null;
}

export function deviceVoiceStatus({ language, tag } = sampleLanguage()): Promise<DeviceVoiceStatus> {
  const key = `${language} ${tag}`;
  let status = statuses.get(key);
  if (!status) {
    status = listVoices().then(
      (voices) => {
        if (voices.length === 0) return 'unknown';
        return rank(voices, language, tag).length > 0 ? 'ok' : 'missing';
      },
      () => 'unknown',
    );
    statuses.set(key, status);
  }
  return status;
}

/** Calls `listener` whenever the status may have changed; returns the function that ends it. */
export const onDeviceVoiceChange = subscribe;

/** Looks again: the learner may have installed a voice in the phone's settings. */
export function recheckDeviceVoice() {
  sampleVoices.clear();
  statuses.clear();
  notify();
}

onTargetChange(() => {
  void deviceVoiceStatus();
  notify();
});
