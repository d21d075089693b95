import * as v from 'valibot';
import type { HttpContext } from '../transport/client.types';
import { textMap } from '../transport/wire';

export type ConfigService = {
  /** The remote configuration as the gateway sends it, unchecked; null when there is none. */
  fetch: () => Promise<Readonly<Record<string, unknown>> | null>;
};

const configResponse = v.object({ version: v.string(), config: textMap(v.unknown()) });

export function createHttpConfig({ api }: HttpContext): ConfigService {
  let running: ReturnType<ConfigService['fetch']> | null = null;

  async function load() {
    // An answer of "maintenance" makes the shell fetch the configuration. Telling it of this one would never end.
    const { config } = await api.get('/v1/config', configResponse, { auth: false, reportsBlock: false });
    return config;
  }

  return {
    fetch() {
      running ??= load().finally(() => {
        running = null;
      });
      return running;
    },
  };
}
