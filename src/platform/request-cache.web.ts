/** A browser holds a request back while an equal one is still open; "Try again" must not wait for the one that hangs. */
export const requestCache: { cache?: 'no-store' } = { cache: 'no-store' };
