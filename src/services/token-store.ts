import { KEYS, storage } from '@/core/storage';
import { secureStore } from '@/platform/storage/secure-store';

const KEY = 'learn.token';
const ACCOUNT_KEY = 'learn.account';

/** The token and whose it is. Undefined until the store could be read. */
let held: { token: string | null; account: string } | undefined;
let removal: Promise<unknown> = Promise.resolve();

const storedAccount = () => storage.getText(KEYS.account) ?? '';

/**
 * The token of the learner whose data are on this device; null when there is none. Undefined while the phone doesn't
 * give it out: ask again later.
 */
export function getToken(): string | null | undefined {
  try {
    held ??= { token: secureStore.read(KEY) || null, account: secureStore.read(ACCOUNT_KEY) ?? '' };
  } catch {
    return undefined;
  }
  // Token and data are kept apart, and can part: another tab signs in, or one of the two stores refuses a write.
  return held.account === storedAccount() ? held.token : null;
}

/** Whether somebody has signed in here, whoever the stored data belong to by now. */
export const holdsToken = () => getToken() === undefined || Boolean(held?.token);

/** Keeps the token of the account that is stored now. */
export function setToken(token: string) {
  const next = { token, account: storedAccount() };
  held = next;
  // A deletion that is still under way would take the new entry along.
  removal = removal
    .then(() => {
      if (held !== next) return;
      secureStore.write(KEY, token);
      secureStore.write(ACCOUNT_KEY, next.account);
    })
    .catch(() => undefined);
}

export function clearToken() {
  held = { token: null, account: '' };
  try {
    // Deleting takes a while. This leaves nobody signed in for the next start, even if the app is closed now.
    secureStore.write(KEY, '');
  } catch {
    // The deletion is left.
  }
  removal = Promise.allSettled([removal, secureStore.remove(KEY), secureStore.remove(ACCOUNT_KEY)]);
}
