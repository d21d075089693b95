import { storage } from '@/core/storage';
import { audioInputs } from '@/platform/audio-inputs';
import { MIC_PREFERRED_KEY, type MicInputList, parseNativeInputs } from './native-inputs';

const preferred = (): string | null => storage.getText(MIC_PREFERRED_KEY) ?? null;

/** Hands the learner's choice to the device; a microphone that is gone by now leaves the choice to the system. */
function apply() {
  try {
    audioInputs.prefer?.(preferred());
  } catch {
    // Recording works all the same, with the microphone that the system picks.
  }
}

/** The microphones of this device and the one that the learner prefers for every recording. */
export const micInputs = {
  canChoose: () => audioInputs.list !== undefined && audioInputs.prefer !== undefined,
  async list(): Promise<MicInputList> {
    try {
      return parseNativeInputs((await audioInputs.list?.()) ?? {});
    } catch {
      return { current: null, all: [] };
    }
  },
  preferred,
  /** Null leaves the choice to the system. */
  async choose(id: string | null): Promise<void> {
    if (id) storage.set(MIC_PREFERRED_KEY, id);
    else storage.remove(MIC_PREFERRED_KEY);
    apply();
  },
  apply,
};
