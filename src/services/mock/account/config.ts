import type { ConfigService } from '../../http/account/config';

/** Has no configuration: the app keeps its own. */
export const createMockConfig = (): ConfigService => ({ fetch: async () => null });
