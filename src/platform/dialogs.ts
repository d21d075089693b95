import { Alert, type AlertButton } from 'react-native';
import type { ConfirmRequest } from './dialogs.types';
import { coverScreens } from './over-screens';

function open(title: string, message: string, buttons: AlertButton[]) {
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
