import * as v from 'valibot';
import { appConfig } from '@/core/app-config';
import type { PathService } from '../../http/path/path';
import { unitResponse } from '../../http/path/path.records';
import { delay, type Latency } from '../delay';
import { notBuilt } from '../not-built';
import { entryOf } from './entry-of';
import { pathSample } from './sample';

export const createMockPath = ({
  latencyMs = 250,
  enabled = appConfig.pathPreview,
}: Latency & { enabled?: boolean } = {}): PathService =>
  notBuilt<PathService>({
    async access() {
      await delay(latencyMs);
      return { enabled };
    },
    async unit(unitId) {
      await delay(latencyMs);
      return v.parse(unitResponse, entryOf(pathSample().units, unitId));
    },
  });
