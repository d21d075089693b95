import { useEffect, useState } from 'react';
import { onReturn } from '@/platform/app-state';
import {
  type DeviceVoiceStatus,
  deviceVoiceStatus,
  onDeviceVoiceChange,
  recheckDeviceVoice,
} from '@/sound/player/device-voice';

/** Whether the phone can speak the target language; undefined until it has answered. */
export function useDeviceVoice(): DeviceVoiceStatus | undefined {
  const [status, setStatus] = useState<DeviceVoiceStatus>();

  useEffect(() => {
    let newest = 0;
    function ask() {
      newest += 1;
      const mine = newest;
      void deviceVoiceStatus().then((answer) => {
        if (mine === newest) setStatus(answer);
      });
    }
    ask();
    const stopWatching = onDeviceVoiceChange(ask);
    // The learner may be coming back from the settings, with a new voice.
    const stopWaiting = onReturn(recheckDeviceVoice);
    return () => {
      newest += 1;
      stopWatching();
      stopWaiting();
    };
  }, []);

  return status;
}
