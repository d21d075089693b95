/*
 * Tells a component whether the keyboard is up: the show and hide events only prompt a new reading
 * of Keyboard.isVisible(), which supplies the value.
 */
import { useSyncExternalStore } from 'react';
import { Keyboard } from 'react-native';

function subscribe(onChange: () => void) {
  const shown = Keyboard.addListener('keyboardDidShow', onChange);
  const hidden = Keyboard.addListener('keyboardDidHide', onChange);
  return () => {
    shown.remove();
    hidden.remove();
  };
}

const isKeyboardVisible = () => Keyboard.isVisible();

export const useKeyboardVisible = () => useSyncExternalStore(subscribe, isKeyboardVisible, isKeyboardVisible);
