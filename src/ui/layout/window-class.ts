import { useSyncExternalStore } from 'react';
import { Dimensions, useWindowDimensions } from 'react-native';
import { createListeners } from '@/core/listeners';

type WindowClass = 'compact' | 'medium' | 'expanded';

const MEDIUM_MIN = 600;
const EXPANDED_MIN = 840;
/** The widest column of text and controls that still reads well. */
export const COLUMN_MAX = 640;

export function windowClassOf(width: number): WindowClass {
  if (width >= EXPANDED_MIN) return 'expanded';
  return width >= MEDIUM_MIN ? 'medium' : 'compact';
}

let rootWidth = 0;
let sideBarWidth = 0;
const { subscribe, notify } = createListeners();
const getRootWidth = () => rootWidth;
const getSideBarWidth = () => sideBarWidth;

/** The root view's own width is what the screens have; the window can be wider. */
export function reportRootWidth(width: number) {
  const whole = Math.round(width);
  if (!(whole > 0) || whole === rootWidth) return;
  rootWidth = whole;
  notify();
}

/** What the tabs take of the root view while they stand beside the screen that is shown. */
export function reportSideBarWidth(width: number) {
  sideBarWidth = width;
  notify();
}

/** For what floats over the app: the screen begins after this much. */
export const useSideBarWidth = () => useSyncExternalStore(subscribe, getSideBarWidth, getSideBarWidth);

export function useWindowClass(): WindowClass {
  const reported = useSyncExternalStore(subscribe, getRootWidth, getRootWidth);
  const { width } = useWindowDimensions();
  return windowClassOf(reported || width);
}

/** By the device's screen, not the window: a phone stays a phone when it is turned. */
export function isTabletScreen(): boolean {
  const { width, height } = Dimensions.get('screen');
  return Math.min(width, height) >= MEDIUM_MIN;
}

const NARROW_MAX = 375;

/** A small phone, or large text on a wider one: a title leaves no room beside it for more than a mark. */
export function useIsNarrowWindow(): boolean {
  const { width, fontScale } = useWindowDimensions();
  return width < NARROW_MAX * fontScale;
}

const LOW_MAX = 720;

/** A short screen, or large text on a taller one: a page with controls at its bottom has to save room. */
export function useIsLowWindow(): boolean {
  const { height, fontScale } = useWindowDimensions();
  return height < LOW_MAX * fontScale;
}
