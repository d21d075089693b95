import { wait } from '@/core/wait';

/** A connection that breaks sooner than this is worth another try at once; a later failure has used up the patience. */
export const FAST_FAIL_MS = 1500;
const RESEND_WAIT_MS = 300;

export const beforeResend = () => wait(RESEND_WAIT_MS);
