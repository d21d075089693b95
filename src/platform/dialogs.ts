import { Alert } from 'react-native';
import type { ConfirmRequest } from './dialogs.types';

export function confirmAction({ title, message, cancel, confirm, destructive, onConfirm }: ConfirmRequest) {
  Alert.alert(title, message, [
    { text: cancel, style: 'cancel' },
    { text: confirm, style: destructive ? 'destructive' : 'default', onPress: onConfirm },
  ]);
}

export function showMessage(title: string, message: string) {
  Alert.alert(title, message);
}
