import { useEffect, useEffectEvent, useRef } from 'react';
import { services } from '@/services';
import type { GuideKey } from '@/voice/guide/guide-keys';
import { guideFirst } from '@/voice/guide/guide-voice';
import { usePlayback } from '@/voice/playback/playback';

type Prompt = { text: string; audioUrl?: string | null };

/** Plays what one item asks as soon as the guide has finished, and again on demand. */
export function usePromptSound(guide: GuideKey, { text, audioUrl }: Prompt, onHeard?: () => void) {
  const playback = usePlayback();
  // Once the learner has pressed something, a sound that starts by itself would stop theirs or get into their take.
  const isLearnersTurn = useRef(false);
  const sound = () => playback.play('prompt', () => services.audio.playSample(text, audioUrl ? { url: audioUrl } : {}));

  const playFirst = useEffectEvent(async () => {
    if (isLearnersTurn.current) return;
    await sound();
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
    /** Stops the sound when it plays. */
    toggle() {
      isLearnersTurn.current = true;
      void sound();
    },
    silence() {
      isLearnersTurn.current = true;
      playback.stop();
    },
  };
}
