import { storage } from '@/core/storage';
import { audioInputs } from '@/platform/audio/inputs';
import type { NativeInput, NativeInputs } from '@/platform/audio/inputs.types';
import type { MicInput } from '../device.types';

const MIC_PREFERRED_KEY = 'mic.preferred';

export type MicInputList = { current: MicInput | null; all: MicInput[] };

const KINDS: readonly MicInput['kind'][] = ['builtIn', 'wired', 'bluetooth', 'usb', 'car', 'other'];

function toMicInput(input: NativeInput | null | undefined): MicInput | null {
  if (typeof input?.uid !== 'string' || input.uid === '') return null;
  return {
    id: input.uid,
    name: typeof input.name === 'string' ? input.name : '',
    kind: KINDS.find((kind) => kind === input.kind) ?? 'other',
  };
}

/** An input without an identifier can't be chosen, so it isn't listed. */
function parseNativeInputs({ inputs = [], current }: NativeInputs): MicInputList {
  return { current: toMicInput(current), all: inputs.flatMap((input) => toMicInput(input) ?? []) };
}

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
