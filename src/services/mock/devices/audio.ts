/*
 * Imitates playback with timers alone. Each sound starts through begin, which stops the current
 * one first, so at most one is running. Every wait then tells its player whether it was stopped
 * meanwhile, and the player turns that into 'ended' or 'stopped'.
 */
import type { AudioService, InputInfo } from '@/sound/device.types';

const WORD_MS = 320;
const GUIDE_WORD_MS = 250;
const TAKE_MS = 2500;

type MockAudioOptions = {
  environment?: ReturnType<AudioService['environment']>;
  input?: Partial<InputInfo>;
  /** Makes every sound last longer or shorter. */
  durationScale?: number;
};

type Playback = {
  isGuide: boolean;
  /** False when the sound was stopped meanwhile. */
  wait: (ms: number) => Promise<boolean>;
  stop: () => void;
};

function createPlayback(isGuide: boolean): Playback {
  let isStopped = false;
  // Does nothing until the first wait, so stop can be called at once.
  let wake = () => {};
  return {
    isGuide,
    async wait(ms) {
      if (isStopped) return false;
      await new Promise<void>((resolve) => {
        const timer = setTimeout(resolve, ms);
        // Resolves the promise as well as clearing the timer; otherwise the player would wait
        // forever after a stop.
        wake = () => {
          clearTimeout(timer);
          resolve();
        };
      });
      return !isStopped;
    },
    stop() {
      isStopped = true;
      wake();
    },
  };
}

/** Makes no sound, but takes the time that it would take, and tells of each word. */
export function createMockAudio({
  environment = 'quiet',
  input,
  durationScale = 1,
}: MockAudioOptions = {}): AudioService {
  let info: InputInfo = {
    noise: 0.82,
    noiseThreshold: 0.55,
    loudEnough: true,
    micName: 'Wireless Headset',
    bluetooth: true,
    ...input,
  };
  // A playback that makes nothing wait, so begin and the stop methods need no check for null.
  let current = createPlayback(false);

  function begin({ isGuide = false } = {}): Playback {
    current.stop();
    current = createPlayback(isGuide);
    return current;
  }

  return {
    environment: () => environment,
    inputInfo: async () => info,
    async useBuiltInMic() {
      info = { ...info, micName: null, bluetooth: false };
    },
    async playSample(text, { rate = 1, onStart, onProgress } = {}) {
      const playback = begin();
      onStart?.('ai');
      // The index is the word's character offset in the text. Empty text has no match and ends at
      // once.
      for (const { index } of text.matchAll(/\S+/g)) {
        onProgress?.(index);
        if (!(await playback.wait((WORD_MS * durationScale) / rate))) return 'stopped';
      }
      return 'ended';
    },
    async playGuide(text, { onStart }) {
      const playback = begin({ isGuide: true });
      onStart?.();
      // 'Listen well' counts two words and lasts 500 ms. Empty text still splits into one piece,
      // so it lasts 250 ms.
      const words = text.split(/\s+/).length;
      return (await playback.wait(words * GUIDE_WORD_MS * durationScale)) ? 'ended' : 'stopped';
    },
    stopGuide() {
      if (current.isGuide) current.stop();
    },
    async playRecording() {
      return (await begin().wait(TAKE_MS * durationScale)) ? 'ended' : 'stopped';
    },
    stop() {
      // Leaves a guide playing, as stopGuide leaves the other sounds; a new sound ends either
      // kind.
      if (!current.isGuide) current.stop();
    },
    fetchFile: async (url) => url,
    dropFile: () => {},
  };
}
