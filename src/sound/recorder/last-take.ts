import type { Take } from '../device.types';

let last: Take | null = null;

export function rememberTake(take: Take) {
  last = take;
}

/** The learner's latest recording, whole, for hearing it again. */
export const lastTake = (): Take | null => last;

export function forgetTakes() {
  last = null;
}
