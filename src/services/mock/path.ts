/*
 * Answers only whether the path is enabled, by app config unless the caller overrides it; notBuilt
 * makes the other operations reject.
 */
import { appConfig } from '@/core/app-config';
import type { PathService } from '../http/path';
import { delay } from './delay';
import { notBuilt } from './not-built';

export const createMockPath = ({
  latencyMs = 250,
  enabled = appConfig.pathPreview,
}: {
  latencyMs?: number;
  enabled?: boolean;
} = {}): PathService =>
  notBuilt<PathService>({
    async access() {
      await delay(latencyMs);
      return { enabled };
    },
  });
