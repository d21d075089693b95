import { useEffect, useState } from 'react';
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
    preloadSilero();
    return listener.drop;
  }, [listener, recorder]);

  const { open, close, drop, keepGoing, sendNow } = listener;
  return { ...view, open, close, drop, keepGoing, sendNow };
}
