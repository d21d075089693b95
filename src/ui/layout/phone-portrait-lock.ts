import { useEffect } from 'react';
import { lockUprightPortrait } from '@/platform/orientation';
import { isTabletScreen } from './window-class';

/** Keeps phones upright while the app runs; tablets turn freely. */
export function usePhonePortraitLock() {
  useEffect(() => {
    // A device that refuses the lock simply keeps turning.
    if (!isTabletScreen()) lockUprightPortrait().catch(() => {});
  }, []);
}
