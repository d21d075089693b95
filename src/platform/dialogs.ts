import { Alert, type AlertButton, Platform } from 'react-native';
import { isAppActive, onReturn } from './app-state';
import type { ConfirmRequest } from './dialogs.types';
import { coverScreens } from './over-screens';

function open(title: string, message: string, buttons: AlertButton[]) {
  const uncover = coverScreens();
  const isAsked = isAppActive();
  // What is asked for while the learner leaves Android never shows, and tells nobody. What is still open it replaces,
  // where iOS would show both.
  const stopWaiting = onReturn(() => {
    if (isAsked && Platform.OS === 'ios') return;
    close();
    open(title, message, buttons);
  });
  function close() {
    stopWaiting();
    uncover();
  }
  const closing = buttons.map(({ onPress, ...button }) => ({
    ...button,
    onPress: () => {
      close();
      onPress?.();
    },
  }));
  if (isAsked) Alert.alert(title, message, closing, { onDismiss: close });
}

export const confirmAction = ({ title, message, cancel, confirm, destructive, onConfirm }: ConfirmRequest) =>
  open(title, message, [
    { text: cancel, style: 'cancel' },
    { text: confirm, style: destructive ? 'destructive' : 'default', onPress: onConfirm },
  ]);

export const showMessage = (title: string, message: string) => open(title, message, [{ text: 'OK' }]);
