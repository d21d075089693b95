import { useEffect, useState } from 'react';
import { useAudioPlaying } from '../playback/use-audio-playing';
import { createAutoListener, type ListenOptions, OFF } from './auto-listener';
import { preloadSilero } from './neural-stream';

/** Lets the last sound die away before the microphone opens. */
const OPEN_DELAY_MS = 250;

/**
 * Lets a screen listen hands-free, for as long as it may: the learner just speaks, and the end of the speech ends the
 * round. `drop` also throws away an answer that is still on its way.
 */
export function useAutoListen({ mayListen, ...options }: ListenOptions & { mayListen: boolean }) {
  const [view, setView] = useState(OFF);
  const [listener] = useState(() => createAutoListener(options, setView));
  useEffect(() => listener.setOptions(options));

  const { recorder } = options;
  useEffect(() => {
    void recorder.warmUp?.();
    void preloadSilero();
    return listener.drop;
  }, [listener, recorder]);

  const isDue = mayListen && view.state === 'off' && !view.isHandingOver;
  useEffect(() => {
    if (!isDue) return;
    const timer = setTimeout(listener.open, OPEN_DELAY_MS);
    return () => clearTimeout(timer);
  }, [listener, isDue]);
  const isPlaying = useAudioPlaying();
  useEffect(() => {
    if (isPlaying) listener.giveWay();
    else if (!mayListen) listener.close();
  }, [listener, isPlaying, mayListen]);

  const { drop, keepGoing, sendNow } = listener;
  return { ...view, drop, keepGoing, sendNow };
}
