import { createAudioPlayer } from '@/platform/audio/player';
import type { PlayerStatus } from '@/platform/audio/player.types';
import { speak, stopSpeaking } from '@/platform/audio/speech';
import type { PlayEnd } from '@/services/device.types';

const START_LIMIT_MS = 6000;
const STALL_LIMIT_MS = 15_000;

type Sound = {
  over: boolean;
  /** Set as soon as there is something to silence; called once, however the sound ends. */
  silence: () => void;
  end: (how: PlayEnd) => void;
  /** The sound fails unless it ends, or is watched anew, within this time. */
  watch: (ms: number) => void;
};

/** Waits for one sound, whichever way it ends: by itself, by `stop`, or because it gives no sign of life any more. */
function soundUntil(stop: AbortSignal, begin: (sound: Sound) => void): Promise<PlayEnd> {
  if (stop.aborted) return Promise.resolve('stopped');
  return new Promise((resolve) => {
    let watchdog: ReturnType<typeof setTimeout> | undefined;
    const sound: Sound = {
      over: false,
      silence: () => {},
      end(how) {
        if (sound.over) return;
        sound.over = true;
        clearTimeout(watchdog);
        sound.silence();
        resolve(how);
      },
      watch(ms) {
        clearTimeout(watchdog);
        if (!sound.over) watchdog = setTimeout(sound.end, ms, 'failed');
      },
    };
    stop.addEventListener('abort', () => sound.end('stopped'));
    sound.watch(START_LIMIT_MS);
    try {
      begin(sound);
    } catch {
      sound.end('failed');
    }
  });
}

type FileOptions = { rate?: number; onStart?: () => void; onStatus?: (status: PlayerStatus) => void };

export function playFile(address: string, { rate = 1, onStart, onStatus }: FileOptions, stop: AbortSignal) {
  return soundUntil(stop, (sound) => {
    const player = createAudioPlayer(address, onStatus && { statusEveryMs: 80 });
    let position: number | null = null;

    const unsubscribe = player.onStatus((status) => {
      if (status.duration > 0) onStatus?.(status);
      const isHeard = (status.playing && !status.buffering) || (status.finished && !status.error);
      if (position === null && isHeard) onStart?.();
      if (status.error) sound.end('failed');
      else if (status.finished) sound.end('ended');
      else if (position === null ? isHeard : status.position !== position) {
        position = status.position;
        sound.watch(STALL_LIMIT_MS);
      }
    });
    sound.silence = () => {
      unsubscribe();
      // A player that failed may refuse to be put away, too.
      for (const step of [player.pause, player.remove]) {
        try {
          step();
        } catch {}
      }
    };

    if (rate !== 1) player.setRate(rate);
    player.play();
  });
}

/** How to speak a text; null when the phone has no voice for it. */
type VoiceChoice = { language: string; voiceId?: string } | null;
type SpeechOptions = {
  voice: () => Promise<VoiceChoice>;
  rate?: number;
  onStart?: () => void;
  onWord?: (position: number) => void;
};

/** Far beyond what the slowest voice needs, for voices that never say that they are done. */
const speechLimitMs = (text: string, rate: number) => 10_000 + (300 * text.length) / rate;

export function speakText(text: string, { voice, rate = 1, onStart, onWord }: SpeechOptions, stop: AbortSignal) {
  return soundUntil(stop, (sound) => {
    if (text.trim() === '') return sound.end('failed');
    const begin = (choice: VoiceChoice) => {
      if (sound.over) return;
      if (!choice) return sound.end('failed');
      sound.silence = () => void stopSpeaking().catch(() => {});
      speak(text, {
        ...choice,
        rate,
        onStart() {
          if (sound.over) return;
          sound.watch(speechLimitMs(text, rate));
          onStart?.();
        },
        onWord: (position) => {
          if (!sound.over) onWord?.(position);
        },
        onEnd: (end) => sound.end(end === 'done' ? 'ended' : end === 'stopped' ? 'stopped' : 'failed'),
      });
    };
    voice()
      .then(begin)
      .catch(() => sound.end('failed'));
  });
}
