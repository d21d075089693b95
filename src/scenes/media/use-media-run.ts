import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { logFailure } from '@/services/diagnostics-log';
import type { PlayEnd } from '@/sound/device.types';
import { afterGuide, isRecordingActive, recordingOver } from '@/sound/guide-gate';
import { getGuideState, subscribeGuide } from '@/voice/guide/guide-voice';
import { type PlaybackControl, usePlayback } from '@/voice/playback/playback';
import { useScreenSeen } from '@/voice/use-screen-seen';
import type { Performance } from './run';

function createRunner({ play, stop }: PlaybackControl, report: (end: PlayEnd) => void) {
  let current: AbortController | null = null;

  /** Without a report: whoever cancels knows. */
  function cancel() {
    if (!current) return;
    current.abort();
    current = null;
    stop();
  }

  function interrupt() {
    if (!current) return;
    cancel();
    report('stopped');
  }

  async function perform(performance: Performance, signal: AbortSignal): Promise<PlayEnd> {
    let end: PlayEnd = 'stopped';
    if (signal.aborted) return end;
    // The learner can ask for the guide at any time.
    const unsubscribe = subscribeGuide(() => {
      if (getGuideState().speaking && !signal.aborted) interrupt();
    });
    await play('line', async (alive) => {
      if (isRecordingActive()) await recordingOver();
      const isWanted = () => !signal.aborted && alive() && !isRecordingActive();
      if (isWanted()) end = await performance({ signal, isWanted });
    }).catch((error: unknown) => {
      logFailure('scene.media', error);
      end = 'failed';
    });
    unsubscribe();
    return end;
  }

  async function start(performance: Performance) {
    cancel();
    const mine = new AbortController();
    current = mine;
    // The guide is waited for outside the playback: a sound that counts as playing would keep it silent.
    const end = await afterGuide(() => perform(performance, mine.signal), mine.signal);
    if (current !== mine) return;
    current = null;
    report(end);
  }

  return { start: (performance: Performance) => void start(performance), cancel, interrupt };
}

/**
 * Gives a scene's media their turn among the app's sounds, and only while the learner sees the screen. Each run is
 * reported once; a cancelled one, or one whose player has gone, never.
 */
export function useMediaRun(performance: Performance, autoPlay: boolean, onEnd: ((end: PlayEnd) => void) | undefined) {
  const playback = usePlayback();
  const isSeen = useScreenSeen();
  const latestOnEnd = useRef(onEnd);
  useEffect(() => {
    latestOnEnd.current = onEnd;
  });
  const [runner] = useState(() => createRunner(playback, (end) => latestOnEnd.current?.(end)));

  const begin = useEffectEvent(() => {
    if (autoPlay) runner.start(performance);
  });
  useEffect(() => {
    begin();
    return runner.cancel;
  }, [runner]);
  useEffect(() => {
    if (!isSeen) runner.interrupt();
  }, [isSeen, runner]);

  return { start: () => runner.start(performance), cancel: runner.cancel };
}
