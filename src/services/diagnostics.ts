import { onReturn } from '@/platform/app-state';
import { services } from '.';
import { keepDiagnostics, pendingDiagnostics } from './diagnostics-log';
import { hasCode } from './errors';
import { setSignedInHandler } from './session-handlers';
import { getToken } from './token-store';

const BATCH = 20;
/** Enough for a full queue. */
const MAX_BATCHES = 3;

let running: Promise<void> | null = null;

/** Refused for good counts as sent: one bad event must not hold up the queue for ever. */
async function isSettled(send: Promise<void>): Promise<boolean> {
  try {
    await send;
    return true;
  } catch (error) {
    return hasCode(error, 'validation_error');
  }
}

async function upload() {
  for (let count = 0; count < MAX_BATCHES; count += 1) {
    const batch = pendingDiagnostics().slice(0, BATCH);
    if (!getToken() || batch.length === 0) return;
    if (!(await isSettled(services.diagnostics.send(batch)))) return;
    // Read again: failures may have been recorded meanwhile.
    const sent = new Set(batch.map((event) => JSON.stringify(event)));
    keepDiagnostics(pendingDiagnostics().filter((event) => !sent.has(JSON.stringify(event))));
  }
}

/** Sends the recorded failures, while somebody is signed in. Completes with the upload that runs; never fails. */
export function flushDiagnostics(): Promise<void> {
  running ??= Promise.resolve()
    .then(upload)
    .catch(() => undefined)
    .finally(() => {
      running = null;
    });
  return running;
}

/** Sends now, after each sign-in and whenever the app comes to the front, until the returned function is called. */
export function startDiagnosticsSync(): () => void {
  const flush = () => void flushDiagnostics();
  flush();
  const stopWatching = onReturn(flush);
  setSignedInHandler(flush);
  return () => {
    stopWatching();
    setSignedInHandler(null);
  };
}
