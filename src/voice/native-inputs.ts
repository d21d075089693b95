/*
 * Turns what the device reports about its microphones into the app's own type, checking the values
 * at run time; an input that is refused drops out of the list, or leaves `current` null.
 */
import type { NativeInput, NativeInputs } from '@/platform/audio-inputs.types';
import type { MicInput } from '@/services/device.types';

export const MIC_PREFERRED_KEY = 'mic.preferred';

export type MicInputList = { current: MicInput | null; all: MicInput[] };

const KINDS: readonly MicInput['kind'][] = ['builtIn', 'wired', 'bluetooth', 'usb', 'car', 'other'];

/**
 * Only the uid decides: a name that isn't text becomes empty, and an unknown kind becomes 'other'.
 */
function toMicInput(input: NativeInput | null | undefined): MicInput | null {
  if (typeof input?.uid !== 'string' || input.uid === '') return null;
  return {
    id: input.uid,
    name: typeof input.name === 'string' ? input.name : '',
    kind: KINDS.find((kind) => kind === input.kind) ?? 'other',
  };
}

/** An input without an identifier can't be chosen, so it isn't listed. */
export function parseNativeInputs({ inputs = [], current }: NativeInputs): MicInputList {
  return { current: toMicInput(current), all: inputs.flatMap((input) => toMicInput(input) ?? []) };
}
