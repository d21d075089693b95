import { secureStore } from '@/platform/secure-store';

const KEY = 'learn.token';

/** Undefined until the store could be read. */
let token: string | null | undefined;
let removal: Promise<unknown> = Promise.resolve();

/**
 * The learner's token; null when nobody is signed in. Undefined while the phone doesn't give it out, which says
 * nothing about being signed in: ask again later.
 */
export function getToken(): string | null | undefined {
  if (token !== undefined) return token;
  try {
    token = secureStore.read(KEY) || null;
  } catch {
    // Stays unread.
  }
  return token;
}

export function setToken(next: string) {
  token = next;
  // A deletion that is still under way would take the new entry along.
  removal = removal
    .then(() => {
      if (token === next) secureStore.write(KEY, next);
    })
    .catch(() => undefined);
}

/** Leaves nobody signed in for the next start, even if the app is closed now. Until then the token still serves. */
export function forgetStoredToken() {
  try {
    secureStore.write(KEY, '');
  } catch {
    // The deletion is left.
  }
}

export function clearToken() {
  token = null;
  forgetStoredToken();
  removal = Promise.allSettled([removal, secureStore.remove(KEY)]);
}
