import { useEffect, useEffectEvent, useRef } from 'react';
import type { GuideKey } from '@/voice/guide/guide-keys';
import { guideFirst } from '@/voice/guide/guide-voice';
import type { Model } from '@/voice/playback/play-model';
import { usePlayback } from '@/voice/playback/playback';
import { useAskedSound } from '@/voice/playback/use-asked-sound';

/** Plays what one item asks as soon as the guide has finished, and again on demand. */
export function usePromptSound(guide: GuideKey, prompt: Model, onHeard?: () => void) {
  const playback = usePlayback();
  // Once the learner has pressed something, a sound that starts by itself would stop theirs or get into their take.
  const isLearnersTurn = useRef(false);
  // At its own pace, however slowly the learner likes to hear models.
  const { listen, isHeard, hasFailed } = useAskedSound(playback, 'prompt', prompt, { rate: 1 });

  const playFirst = useEffectEvent(async () => {
    if (isLearnersTurn.current) return;
    await listen();
    onHeard?.();
  });
  useEffect(() => {
    let isOpen = true;
    void guideFirst(guide).then((isWanted) => (isOpen && isWanted ? playFirst() : undefined));
    return () => {
      isOpen = false;
    };
  }, [guide]);

  return {
    isPlaying: playback.playing !== null,
    isHeard,
    hasFailed,
    /** Stops the sound when it plays. */
    toggle() {
      isLearnersTurn.current = true;
      void listen();
    },
    silence() {
      isLearnersTurn.current = true;
      playback.stop();
    },
  };
}
