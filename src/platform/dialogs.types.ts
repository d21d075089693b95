/**
 * Only the confirming button has a callback: whoever asks isn't told of a cancelled dialog.
 */
export type ConfirmRequest = {
  title: string;
  message: string;
  cancel: string;
  confirm: string;
  destructive?: boolean;
  onConfirm: () => void;
};
