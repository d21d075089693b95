import { isInBackground, onAppStateChange } from '@/platform/app-state';
import { createAudioPlayer } from '@/platform/audio/player';
import type { PlayerStatus } from '@/platform/audio/player.types';
import { speak, stopSpeaking } from '@/platform/audio/speech';
import type { PlayEnd } from '../device.types';

const START_LIMIT_MS = 6000;
const STALL_LIMIT_MS = 15_000;
/** The system resumes a player after a call, but not once another app has taken the loudspeaker for good. */
const PAUSE_LIMIT_MS = 30_000;

type Sound = {
  over: boolean;
  /** Set as soon as there is something to silence; called once, however the sound ends. */
  silence: () => void;
  end: (how: PlayEnd) => void;
  /** The sound fails, or ends as `how` says, unless it is watched anew within this time in the foreground. */
  watch: (ms: number, how?: PlayEnd) => void;
  /** The app goes to the background, and returns. */
  onAway?: () => void;
  onBack?: () => void;
};

/**
 * Waits for one sound, whichever way it ends: by itself, by `stop`, or because it gives no sign of life any more.
 * None begins while the app is in the background.
 */
function soundUntil(stop: AbortSignal, begin: (sound: Sound) => void): Promise<PlayEnd> {
  if (stop.aborted) return Promise.resolve('stopped');
  return new Promise((resolve) => {
    let watchdog: ReturnType<typeof setTimeout> | undefined;
    let limit: [ms: number, how: PlayEnd] = [START_LIMIT_MS, 'failed'];
    let isAway = isInBackground();
    const sound: Sound = {
      over: false,
      silence: () => {},
      end(how) {
        if (sound.over) return;
        sound.over = true;
        clearTimeout(watchdog);
        unsubscribe();
        sound.silence();
        resolve(how);
      },
      watch(ms, how = 'failed') {
        limit = [ms, how];
        clearTimeout(watchdog);
        if (!sound.over && !isAway) watchdog = setTimeout(sound.end, ms, how);
      },
      onBack() {
        sound.onBack = undefined;
        begin(sound);
      },
    };

    function followApp() {
      sound.watch(...limit);
      try {
        (isAway ? sound.onAway : sound.onBack)?.();
      } catch {
        sound.end('failed');
      }
    }
    const unsubscribe = onAppStateChange(() => {
      if (isAway === isInBackground()) return;
      isAway = !isAway;
      followApp();
    });
    stop.addEventListener('abort', () => sound.end('stopped'));
    followApp();
  });
}

type FileOptions = {
  rate?: number;
  startLimitMs?: number;
  onStart?: () => void;
  onStatus?: (status: PlayerStatus) => void;
};

export function playFile(
  address: string,
  { rate = 1, startLimitMs = START_LIMIT_MS, onStart, onStatus }: FileOptions,
  stop: AbortSignal,
) {
  return soundUntil(stop, (sound) => {
    sound.watch(startLimitMs);
    const player = createAudioPlayer(address, onStatus && { statusEveryMs: 80 });
    let position: number | null = null;
    let isPaused = false;

    const unsubscribe = player.onStatus((status) => {
      if (status.duration > 0) onStatus?.(status);
      const isHeard = (status.playing && !status.buffering) || (status.finished && !status.error);
      if (position === null && isHeard) onStart?.();
      if (status.error) sound.end('failed');
      else if (status.finished) sound.end('ended');
      else if (position !== null && !status.playing && !status.buffering) {
        // By the system, as for a call. It hasn't stalled, so nobody reads the text again from its beginning.
        isPaused = true;
        sound.watch(PAUSE_LIMIT_MS, 'stopped');
      } else if (position === null ? isHeard : isPaused || status.position !== position) {
        isPaused = false;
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

    // The system pauses only what is heard: a file that still loads would begin in the background.
    sound.onAway = player.pause;
    sound.onBack = player.play;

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

/** The voice can't pause: it stops when the app goes to the background, and takes up its last word at the return. */
export function speakText(text: string, { voice, rate = 1, onStart, onWord }: SpeechOptions, stop: AbortSignal) {
  return soundUntil(stop, (sound) => {
    if (text.trim() === '') return sound.end('failed');
    let utterance: object | null = null;
    let hasStarted = false;
    let reached = 0;

    function speakOn(choice: NonNullable<VoiceChoice>) {
      const mine = {};
      const from = reached;
      const isHeard = () => utterance === mine;
      utterance = mine;
      speak(text.slice(from), {
        ...choice,
        rate,
        onStart() {
          if (!isHeard()) return;
          sound.watch(speechLimitMs(text, rate));
          if (!hasStarted) onStart?.();
          hasStarted = true;
        },
        onWord(position) {
          if (!isHeard()) return;
          reached = from + position;
          onWord?.(reached);
        },
        onEnd(end) {
          if (isHeard()) sound.end(end === 'done' ? 'ended' : end === 'stopped' ? 'stopped' : 'failed');
        },
      });
    }

    const begin = (choice: VoiceChoice) => {
      if (sound.over) return;
      if (!choice) return sound.end('failed');
      sound.silence = () => {
        utterance = null;
        stopSpeaking().catch(() => {});
      };
      sound.onAway = sound.silence;
      sound.onBack = () => speakOn(choice);
      if (!isInBackground()) speakOn(choice);
    };
    voice()
      .then(begin)
      .catch(() => sound.end('failed'));
  });
}
