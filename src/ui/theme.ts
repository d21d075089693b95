import { useSyncExternalStore } from 'react';
import { Appearance } from 'react-native';
import { createListeners } from '@/core/listeners';
import { setPageColors } from '@/platform/display/page-style';
import { type Palette, type PaletteName, palettes } from './palettes';

export * from './palettes';

let override: PaletteName | undefined;
const { subscribe, notify } = createListeners();

// Listened to once for the whole app: a screen of a thousand texts that each listen takes seconds to change colour.
Appearance.addChangeListener(notify);

export const getPaletteOverride = () => override;

/** Holds the whole app in one palette; `undefined` lets it follow the system again. */
export function setPaletteOverride(name: PaletteName | undefined) {
  if (name === override) return;
  override = name;
  notify();
}

export const paletteOf = (name: PaletteName): Palette => palettes[name];

const activePalette = () => palettes[override ?? (Appearance.getColorScheme() === 'dark' ? 'dark' : 'light')];

const colorPage = () => setPageColors(activePalette().colors);
colorPage();
subscribe(colorPage);

export const usePalette = () => useSyncExternalStore(subscribe, activePalette, activePalette);
