import { useIsFocused } from 'expo-router';
import { useEffect, useState } from 'react';
import { createHoldRecorder, type HoldOptions, IDLE } from './hold-recorder';

/** Press, hold and release: `start` answers whether the press was accepted, and one report follows the release. */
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
  const isSeen = useIsFocused() && !options.isCovered;
  useEffect(() => {
    if (!isSeen) void hold.finish(false);
  }, [hold, isSeen]);

  const { start, finish, leaveItem } = hold;
  return { ...view, start, finish, leaveItem };
}
