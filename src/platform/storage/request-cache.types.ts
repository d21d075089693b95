/** What a request needs to get past the platform's cache. */
export type RequestCache = { options: { cache?: 'no-store' }; headers: Record<string, string> };
