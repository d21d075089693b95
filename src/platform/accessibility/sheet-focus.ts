import { type RefObject, useRef } from 'react';
import type { View } from 'react-native';

/** For a sheet that is a screen of its own. The phone's system looks after the focus itself. */
export const useSheetFocus = (_close: () => void): RefObject<View | null> => useRef<View>(null);
