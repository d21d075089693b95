import { baseLanguage } from '@/core/language-tag';
import { getTarget } from '@/core/target';
import { setAudioMode } from '@/platform/audio/mode';
import type { AudioService } from '../device.types';
import { aborted } from '../guide-gate';
import { inputInfo, useBuiltInMic } from '../recorder/input-info';
import { lastTake } from '../recorder/last-take';
import { environmentFromTake } from '../recorder/take-quality';
import { dropAudioFile, fetchAudioFile } from './audio-cache';
import { playFile, speakText } from './device-audio-sounds';
import {
  deviceVoiceStatus,
  pickGuideVoice,
  pickSampleVoice,
  type SampleLanguage,
  sampleLanguage,
} from './device-voice';
import { followRemote } from './speech-timeline';
import { tellUnheard } from './unheard';

type DeviceAudioOptions = {
  /** Where a model recording of a text lies, if there is one. */
  sampleUrl?: (text: string) => Promise<string | null>;
};

/** Plays everything that the app has to say, one sound at a time: a new one ends the one before. */
export function createDeviceAudio({ sampleUrl }: DeviceAudioOptions = {}): AudioService {
  let current = new AbortController();
  let isGuide = false;

  /** Silences the app for a new sound. That sound is unwanted once the signal is aborted. */
  async function takeOver({ guide }: { guide: boolean }): Promise<AbortSignal> {
    current.abort();
    current = new AbortController();
    isGuide = guide;
    const { signal } = current;
    await setAudioMode('playback').catch(() => {});
    return signal;
  }

  /** Undefined when nobody could tell whether there is one. */
  function findSample(text: string, stop: AbortSignal) {
    return Promise.race([sampleUrl ? sampleUrl(text).catch(() => undefined) : null, aborted(stop)]);
  }

  async function sampleVoice(spoken: SampleLanguage) {
    if ((await deviceVoiceStatus(spoken)) === 'missing') return null;
    return { language: spoken.language, voiceId: await pickSampleVoice(spoken) };
  }

  return {
    environment() {
      const summary = lastTake()?.summary;
      return summary?.windows ? environmentFromTake(summary) : 'unknown';
    },
    inputInfo,
    useBuiltInMic,
    async playSample(text, { rate = 1, url, startLimitMs, onStart, onProgress, wordTimes } = {}) {
      // The learner may choose another language before the speech voice has its turn.
      const spoken = sampleLanguage();
      const language = getTarget();
      const stop = await takeOver({ guide: false });
      const address = url ?? (stop.aborted ? null : await findSample(text, stop));
      if (address) {
        const canRead = startLimitMs && text.trim() && (await pickSampleVoice(spoken));
        const follower = onProgress && followRemote(text, rate, onProgress, wordTimes);
        const end = await playFile(
          address,
          {
            rate,
            startLimitMs: canRead ? undefined : startLimitMs,
            onStart: () => onStart?.('ai'),
            onStatus: follower && (({ position, duration, playing }) => follower.update(position, duration, playing)),
          },
          stop,
        );
        follower?.stop();
        if (end !== 'failed') return end;
      }
      let isHeard = false;
      const begin = () => {
        isHeard = true;
        onStart?.('device');
      };
      const voice = () => sampleVoice(spoken);
      const end = await speakText(text, { voice, rate, onStart: begin, onWord: onProgress }, stop);
      // One that was heard may fail too: not every voice says that it is done, least of all after a call.
      if (end === 'failed' && !isHeard)
        tellUnheard({ language, lacksVoice: address === null && !(await pickSampleVoice(spoken)) });
      return end;
    },
    async playGuide(text, { language, url, onStart }) {
      const stop = await takeOver({ guide: true });
      const end = url ? await playFile(url, { onStart }, stop) : 'failed';
      if (end !== 'failed') return end;
      const spoken = baseLanguage(language);
      const voice = async () => {
        const choice = await pickGuideVoice(spoken);
        return choice && { language: spoken, ...choice };
      };
      return speakText(text, { voice, onStart }, stop);
    },
    stopGuide() {
      if (isGuide) current.abort();
    },
    async playRecording(take) {
      const address = take?.uri;
      if (!address) return 'failed';
      return playFile(address, {}, await takeOver({ guide: false }));
    },
    stop() {
      if (!isGuide) current.abort();
    },
    fetchFile: fetchAudioFile,
    dropFile: dropAudioFile,
  };
}
