import { useEffect } from 'react';
import { speakGuide } from '@/voice/guide/guide-voice';
import type { ConversationHandle } from '../turns/use-conversation';

const STUCK_MS = 12_000;

/** Tells a learner who has been silent for long that their own language will do. */
export function useStuckHint({ phase, speaking, listen, lines }: ConversationHandle, isFocused: boolean) {
  const isStuck = isFocused && phase === 'idle' && !speaking && listen.state === 'off';
  // biome-ignore lint/correctness/useExhaustiveDependencies: each new line gives the learner the whole time again.
  useEffect(() => {
    if (!isStuck) return;
    const timer = setTimeout(() => void speakGuide('conversationStuck'), STUCK_MS);
    return () => clearTimeout(timer);
  }, [isStuck, lines.length]);
}
