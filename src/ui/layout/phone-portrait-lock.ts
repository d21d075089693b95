import { useEffect } from 'react';
import { allowRotation, lockUprightPortrait } from '@/platform/display/orientation';
import { isTabletScreen } from './window-class';

/** Keeps phones upright while the app runs; tablets turn freely. */
export function usePhonePortraitLock() {
  useEffect(() => {
    // A device that refuses the lock simply keeps turning.
    if (!isTabletScreen()) lockUprightPortrait().catch(() => {});
  }, []);
}

/** Lets a phone turn for as long as the component is shown. */
export function useFreeRotation() {
  useEffect(() => {
    if (isTabletScreen()) return;
    allowRotation().catch(() => {});
    return () => {
      lockUprightPortrait().catch(() => {});
    };
  }, []);
}
