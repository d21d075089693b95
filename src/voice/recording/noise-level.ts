import type { InputInfo } from '@/sound/device.types';

type Noise = Pick<InputInfo, 'noiseThreshold'> & { noise: number };

/** How a noise reading stands to the loudest noise in which the engine still grades. */
export function noiseLevel({ noise, noiseThreshold }: Noise) {
  if (noise > noiseThreshold) return { key: 'high', level: 'bad' } as const;
  if (noise > (noiseThreshold * 2) / 3) return { key: 'mid', level: 'near' } as const;
  return { key: 'low', level: 'good' } as const;
}
