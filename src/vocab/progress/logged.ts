import { logFailure } from '@/services/diagnostics-log';

/** For `catch`: logs a load that failed, and lets it fail. */
export const logged = (tag: string) => (error: unknown) => {
  logFailure(tag, error);
  throw error;
};
