import { AccessibilityInfo } from 'react-native';

/** Tells `onChange` whether a screen reader runs: once now, and whenever that changes. */
export function watchScreenReader(onChange: (isRunning: boolean) => void) {
  AccessibilityInfo.addEventListener('screenReaderChanged', onChange);
  AccessibilityInfo.isScreenReaderEnabled().then(onChange, () => {});
}
