import type { Take } from '@/sound/device.types';

/** Learning time as the gateway takes it: whole seconds, never below 0. */
export const activeSeconds = (seconds: number) => Math.max(0, Math.round(seconds));

/** A recording of which only the file counts: its form carries no levels and no speech span. */
export const takeOfFile = (uri: string | null): Take => ({
  uri,
  durationMs: 0,
  summary: { noiseDb: 0, speechDb: 0, snrDb: 0, windows: 0 },
  verdict: 'ok',
});
