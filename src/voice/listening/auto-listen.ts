import { useEffect, useState } from 'react';
import { useUnderNotice } from '@/core/notice';
import { createAutoListener, type ListenOptions, OFF } from './auto-listener';
import { preloadSilero } from './neural-stream';

/**
 * Lets a screen listen hands-free: the learner just speaks. The screen says when to listen (`open`, `close`), and the
 * end of the speech ends the turn. `drop` also throws away an answer that is still on its way.
 */
export function useAutoListen(options: ListenOptions) {
  const [view, setView] = useState(OFF);
  const [listener] = useState(() => createAutoListener(options, setView));
  useEffect(() => listener.setOptions(options));

  const { recorder } = options;
  useEffect(() => {
    void recorder.warmUp?.();
    void preloadSilero();
    return listener.drop;
  }, [listener, recorder]);

  // No answer begins under a notice: the microphone closes, and the recorder holds the new start until it has gone.
  const isCovered = useUnderNotice();
  useEffect(() => {
    if (isCovered) listener.startOver();
  }, [isCovered, listener]);

  const { open, close, drop, keepGoing, sendNow } = listener;
  return { ...view, open, close, drop, keepGoing, sendNow };
}
