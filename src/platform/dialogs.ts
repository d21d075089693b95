import { Alert, type AlertButton } from 'react-native';
import { isAppActive, onReturn } from './app-state';
import type { ConfirmRequest } from './dialogs.types';
import { coverScreens } from './over-screens';

function open(title: string, message: string, buttons: AlertButton[]) {
  // Asked for while the learner is elsewhere, Android would never show it, and tell nobody.
  if (!isAppActive()) {
    const stopWaiting = onReturn(() => {
      stopWaiting();
      open(title, message, buttons);
    });
    return;
  }
  const uncover = coverScreens();
  const closing = buttons.map(({ onPress, ...button }) => ({
    ...button,
    onPress: () => {
      uncover();
      onPress?.();
    },
  }));
  Alert.alert(title, message, closing, { onDismiss: uncover });
}

export const confirmAction = ({ title, message, cancel, confirm, destructive, onConfirm }: ConfirmRequest) =>
  open(title, message, [
    { text: cancel, style: 'cancel' },
    { text: confirm, style: destructive ? 'destructive' : 'default', onPress: onConfirm },
  ]);

export const showMessage = (title: string, message: string) => open(title, message, [{ text: 'OK' }]);
