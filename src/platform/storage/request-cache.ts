import type { RequestCache } from './request-cache.types';

/** Android's client would keep the answers on disk, where they outlive the session. It heeds only the header. */
export const requestCache: RequestCache = { options: {}, headers: { 'Cache-Control': 'no-store' } };
