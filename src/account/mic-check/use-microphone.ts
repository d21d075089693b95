import { useEffect, useState } from 'react';
import { useAppActive } from '@/platform/app-state';
import { services } from '@/services';
import { logFailure } from '@/services/diagnostics-log';
import type { MicPermission } from '@/sound/device.types';
import { type MicInputList, micInputs } from '@/sound/recorder/mic-inputs';

type Microphone = { permission: MicPermission; inputs: MicInputList };

async function readMicrophone(): Promise<Microphone> {
  const permission = await services.mic.status().catch((): MicPermission => 'undetermined');
  return { permission, inputs: permission === 'granted' ? await micInputs.list() : { current: null, all: [] } };
}

/** The permission and the inputs, null until they are known. Read again when the learner returns from the settings. */
export function useMicrophone() {
  const isActive = useAppActive();
  const [microphone, setMicrophone] = useState<Microphone | null>(null);
  const [asked, setAsked] = useState(0);
  // biome-ignore lint/correctness/useExhaustiveDependencies: each new value of `asked` is a request to read again.
  useEffect(() => {
    if (!isActive) return;
    let isWanted = true;
    void readMicrophone().then((found) => isWanted && setMicrophone(found));
    return () => {
      isWanted = false;
    };
  }, [isActive, asked]);

  const readAgain = () => setAsked((count) => count + 1);
  const ask = async () => {
    await services.mic.request().catch((error) => logFailure('micCheck.permission', error));
    readAgain();
  };
  return { microphone, readAgain, ask };
}
