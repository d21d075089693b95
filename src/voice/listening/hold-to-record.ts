import { useEffect, useState } from 'react';
import { useAudioPlaying } from '../playback/use-audio-playing';
import { useScreenInFront } from '../use-screen-seen';
import { createHoldRecorder, type HoldOptions, IDLE } from './hold-recorder';

/** What the button to speak with drives: `start` answers whether a press was accepted, and one report follows its end. */
export function useHoldToRecord(options: HoldOptions) {
  const [view, setView] = useState(IDLE);
  const [hold] = useState(() => createHoldRecorder(options, setView));
  useEffect(() => hold.setOptions(options));

  const { recorder } = options;
  useEffect(() => {
    void recorder?.warmUp?.();
    return hold.drop;
  }, [hold, recorder]);

  // A take begun by a tap or a key has no finger whose lifting would end it.
  const isPlaying = useAudioPlaying();
  useEffect(() => {
    if (isPlaying) hold.giveWay();
  }, [hold, isPlaying]);
  // Also for a press that was quicker than what has just opened.
  const isStray = !useScreenInFront() && (view.recording || view.preparing);
  useEffect(() => {
    if (isStray) void hold.interrupt();
  }, [hold, isStray]);

  const { start, finish, interrupt, leaveItem } = hold;
  return { ...view, start, finish, interrupt, leaveItem };
}
