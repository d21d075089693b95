import type { RequestCache } from './request-cache.types';

/**
 * A browser holds a request back while an equal one is still open; "Try again" must not wait for the one that hangs.
 * No header: a gateway that doesn't allow it by name would lock every browser out.
 */
export const requestCache: RequestCache = { options: { cache: 'no-store' }, headers: {} };
