/** Animations of opacity and shifts run beside the script, so that a busy app doesn't stall them. */
export const USE_NATIVE_DRIVER = true;
