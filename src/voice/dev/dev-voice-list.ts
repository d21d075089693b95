/*
 * Turns the device's list of speech voices into what a voice screen shows and shares.
 * `groupVoices` filters and sorts the voices into one group for each language tag, and
 * `voiceTable` flattens such groups into text, so the table has the same voices in the same order.
 */
import { baseLanguage } from '@/core/language-tag';
import type { SpeechVoice } from '@/platform/audio/speech.types';
import { needsNetwork, normalisedTag } from '@/sound/player/device-voice';

const SAMPLES: Readonly<Record<string, string>> = {
  en: 'Could you tell me where the third gate is?',
  es: '¿Me podría decir dónde está la tercera puerta?',
  vi: 'Bạn có thể chỉ cho tôi cổng số ba ở đâu không?',
  fr: 'Pourriez-vous me dire où se trouve la troisième porte ?',
  de: 'Können Sie mir sagen, wo das dritte Tor ist?',
  it: 'Mi può dire dove si trova il terzo cancello?',
  pt: 'Você pode me dizer onde fica o terceiro portão?',
  ru: 'Скажите, пожалуйста, где третий выход?',
  ja: '三番ゲートはどこですか。',
  ko: '세 번째 게이트가 어디에 있나요?',
  zh: '请问三号登机口在哪里？',
  th: 'ประตูที่สามอยู่ที่ไหนครับ',
  id: 'Di mana gerbang ketiga?',
};

/**
 * A language without a sentence above gets the digits instead.
 */
export const sampleFor = (voice: SpeechVoice) => SAMPLES[baseLanguage(voice.language)] ?? '1, 2, 3.';

export const kindOf = (voice: SpeechVoice) => (needsNetwork(voice) ? 'network' : 'local');

type VoiceGroup = { language: string; data: SpeechVoice[] };

/** The voices whose language or name contains the filter, by language and name. */
export function groupVoices(voices: readonly SpeechVoice[], filter: string): VoiceGroup[] {
  // Filter, tags and names pass through the same normalisation, so 'en_us' finds 'en-US' and ' VI
  // ' finds 'vi_VN'.
  const wanted = normalisedTag(filter.trim());
  const groups = new Map<string, SpeechVoice[]>();
  for (const voice of voices) {
    const language = normalisedTag(voice.language);
    if (!language.includes(wanted) && !normalisedTag(voice.name).includes(wanted)) continue;
    groups.set(language, [...(groups.get(language) ?? []), voice]);
  }
  // The inner sort works in place, on arrays built above, so the caller's list keeps its order.
  return [...groups]
    .map(([language, data]) => ({ language, data: data.sort((one, other) => one.name.localeCompare(other.name)) }))
    .sort((one, other) => one.language.localeCompare(other.language));
}

/** One line for each voice, to be pasted into a table. */
export const voiceTable = (groups: readonly VoiceGroup[]) =>
  groups
    .flatMap(({ data }) => data)
    .map((voice) => [voice.language, voice.name, voice.quality, kindOf(voice), voice.id].join('\t'))
    .join('\n');
