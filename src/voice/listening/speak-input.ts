import { useEffect, useState } from 'react';
import { useRemoteConfig } from '@/core/remote-config';
import { useAppActive } from '@/platform/app-state';
import { services } from '@/services';
import type { RecorderService, Take } from '@/sound/device.types';
import { useGuideBusy } from '../guide/use-guide';
import { useAudioPlaying } from '../playback/use-audio-playing';
import { useScreenInFront } from '../use-screen-seen';
import { useAutoListen } from './auto-listen';
import type { HoldOptions } from './hold-recorder';
import { useHoldToRecord } from './hold-to-record';
import type { AutoLabel, SpeakInput } from './speak-input.types';
import { useVoiceMode, useVoiceWait, VOICE_WAITS, type VoiceWait } from './voice-mode';

const ELAPSED_TICK_MS = 200;
const END_SILENCE_MS = { sentence: 1400, word: 500 } as const;

export type AnswerKind = keyof typeof END_SILENCE_MS;

export type SpeakInputOptions = HoldOptions & {
  kind: AnswerKind;
  recorder: RecorderService;
  /** The screen is busy with the last answer. */
  paused?: boolean;
  /** The last answer came to nothing, and the screen says why. Paused for that, it goes on with a tap. */
  hasFailed?: boolean;
  /** The screen is getting the item ready. */
  preparing?: boolean;
  /** Identifies the current item: what was being said about another one is thrown away. */
  turn?: unknown;
  /** The latest result. A new one keeps the microphone closed until the learner taps. */
  answered?: unknown;
};

/** The silence after which an answer counts as finished. */
export const endSilenceMs = (kind: AnswerKind, wait: VoiceWait) => Math.round(END_SILENCE_MS[kind] * VOICE_WAITS[wait]);

/** Takes a spoken answer, hands-free or with the button. Hands-free it also decides when the microphone is open. */
export function useSpeakInput(options: SpeakInputOptions): SpeakInput {
  const { autoListen } = useRemoteConfig().voice;
  const [mode] = useVoiceMode();
  const { leaveItem, isHandingOver, ...held } = useHoldToRecord(options);
  const isUnderWay = held.recording || held.preparing || isHandingOver;
  // A new configuration may arrive while the button is held.
  const isHandsFree = autoListen && mode === 'auto' && !isUnderWay;
  const handsFree = useHandsFree(options, isHandsFree);

  // biome-ignore lint/correctness/useExhaustiveDependencies: what was said about the last item says nothing about a new one.
  useEffect(() => leaveItem, [options.turn, leaveItem]);
  return isHandsFree ? handsFree : { ...held, isUnderWay, micOpen: false, autoLabel: null };
}

function useHandsFree(options: SpeakInputOptions, isOn: boolean): SpeakInput {
  const { paused = false, preparing = false, disabled = false, turn, answered = null } = options;
  const [isSwitchedOff, setIsSwitchedOff] = useState(false);
  const [acknowledged, setAcknowledged] = useState<unknown>(null);
  /** The microphone has closed after this turn, and the screen hasn't changed anything since. */
  const [spent, setSpent] = useState<{ turn: unknown } | null>(null);
  const isSpent = spent !== null && Object.is(spent.turn, turn);
  const isPlaying = useAudioPlaying();
  const isInFront = useScreenInFront();
  const isActive = useAppActive();
  const isGuideBusy = useGuideBusy();
  const isBlocked = paused || preparing || disabled;
  const awaitsTap = answered !== null && answered !== acknowledged;
  const mayListen =
    isOn && isInFront && isActive && !isBlocked && !isPlaying && !isSwitchedOff && !awaitsTap && !isGuideBusy;
  const listening = useListening(options, {
    mayListen: mayListen && !isSpent,
    onNoSpeech: () => setIsSwitchedOff(true),
    onRoundOver: () => setSpent({ turn }),
  });
  const { state, isHandingOver, drop, sendNow } = listening;

  // biome-ignore lint/correctness/useExhaustiveDependencies: a new item throws away what was said about the last one.
  useEffect(() => drop, [turn, drop]);
  // biome-ignore lint/correctness/useExhaustiveDependencies: whatever the screen changes, it may want to listen again.
  useEffect(() => () => setSpent(null), [mayListen, turn]);

  const isHeard = state === 'speaking' || state === 'ending';
  const elapsedMs = useElapsed(isHeard);

  function tap(): boolean {
    // The answer is on its way to the screen. Nothing that is tapped now may cost it.
    if (isHandingOver) return false;
    if (isHeard) {
      sendNow();
    } else if (awaitsTap || isPlaying || paused) {
      if (isPlaying) services.audio.stop();
      if (awaitsTap) setAcknowledged(answered);
      setIsSwitchedOff(false);
    } else if (isSpent) {
      setSpent(null);
    } else {
      setIsSwitchedOff(!isSwitchedOff);
    }
    return true;
  }

  function label(): AutoLabel {
    if (isHandingOver) return 'sendingSoon';
    if (isHeard) return state === 'speaking' ? 'listening' : 'sendingSoon';
    if (state === 'waiting') return 'sayNow';
    if (isSwitchedOff || awaitsTap || (isSpent && mayListen)) return 'tapToSpeak';
    if (isPlaying) return 'samplePlaying';
    if (paused && options.hasFailed) return 'tapToSpeak';
    return paused || disabled ? 'micOff' : 'getReady';
  }

  const isOpen = isHeard || state === 'waiting';
  return {
    recording: isOpen,
    preparing: false,
    micOpen: isOpen,
    elapsedMs,
    levels: listening.levels,
    isUnderWay: isHeard || isHandingOver,
    isInterrupted: listening.isInterrupted,
    start: tap,
    finish: async () => {},
    interrupt: async () => {},
    autoLabel: label(),
  };
}

type Listening = { mayListen: boolean; onNoSpeech: () => void; onRoundOver: () => void };

function useListening(options: SpeakInputOptions, { mayListen, onNoSpeech, onRoundOver }: Listening) {
  const { voice } = useRemoteConfig();
  const [wait] = useVoiceWait();
  const noSpeechMs = voice.noSpeechS * 1000;
  return useAutoListen({
    mayListen,
    recorder: options.recorder,
    // The learner's time runs from their first word, however late that comes.
    maxMs: noSpeechMs + options.maxMs,
    maxSpeechMs: options.maxMs,
    noSpeechMs,
    endSilenceMs: endSilenceMs(options.kind, wait),
    marginDb: voice.speechMarginDb,
    minSpeechMs: voice.minSpeechMs,
    strictQuality: true,
    onNoSpeech,
    onComplete: (durationMs: number, take: Take, finishedAt: number) => {
      onRoundOver();
      options.onComplete(durationMs, take, finishedAt);
    },
    onBadTake: (take) => {
      onRoundOver();
      options.onBadTake?.(take);
    },
    onError: (error) => {
      onRoundOver();
      options.onError?.(error);
    },
  });
}

/** How long the learner has been heard, 0 while they aren't. */
function useElapsed(isHeard: boolean): number {
  const [elapsedMs, setElapsedMs] = useState(0);
  useEffect(() => {
    if (!isHeard) return;
    const heardAt = Date.now();
    const timer = setInterval(() => setElapsedMs(Date.now() - heardAt), ELAPSED_TICK_MS);
    return () => {
      clearInterval(timer);
      setElapsedMs(0);
    };
  }, [isHeard]);
  return elapsedMs;
}
