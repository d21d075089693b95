/** The phone's requests have no cache to step around; naming one would only add a parameter to their addresses. */
export const requestCache: { cache?: 'no-store' } = {};
