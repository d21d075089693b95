import '@/platform/page-style';
import { useSyncExternalStore } from 'react';
import { useColorScheme } from 'react-native';
import { type Palette, type PaletteName, palettes } from './palettes';

export * from './palettes';

let override: PaletteName | undefined;
const listeners = new Set<() => void>();

function subscribe(onChange: () => void) {
  listeners.add(onChange);
  return () => {
    listeners.delete(onChange);
  };
}

export const getPaletteOverride = () => override;

/** Holds the whole app in one palette; `undefined` lets it follow the system again. */
export function setPaletteOverride(name: PaletteName | undefined) {
  if (name === override) return;
  override = name;
  for (const notify of listeners) notify();
}

export const paletteOf = (name: PaletteName): Palette => palettes[name];

export function usePalette(): Palette {
  const chosen = useSyncExternalStore(subscribe, getPaletteOverride, getPaletteOverride);
  const system = useColorScheme() === 'dark' ? 'dark' : 'light';
  return palettes[chosen ?? system];
}
