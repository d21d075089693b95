/*
 * Shows confirmations and messages in a page, each in a `dialog` element built for it alone. Both
 * exports only choose the buttons; `openDialog` builds the element, covers the screens and opens
 * it. However the dialog is closed, the element's close event removes it and lifts the cover. A
 * callback hangs on its button alone, so Escape confirms nothing.
 */
import type { ConfirmRequest } from './dialogs.types';
import { coverScreens } from './over-screens';

type DialogButton = { text: string; look?: 'main' | 'main destructive'; onPress?: () => void };

// The colours are the app's own: see `setPageColors`.
const STYLE = `
.app-dialog { box-sizing: border-box; border: 0; border-radius: 24px; padding: 24px; width: min(360px, 88vw);
  background: var(--surface); color: var(--ink); font: 16px/1.5 BeVietnamPro_400Regular, system-ui, sans-serif; }
.app-dialog::backdrop { background: var(--scrim, rgb(0 0 0 / 0.55)); }
.app-dialog h2 { margin: 0 0 8px; font: 18px/1.4 BeVietnamPro_700Bold, system-ui, sans-serif; }
.app-dialog p { margin: 0 0 20px; color: var(--inkSoft); white-space: pre-line; }
.app-dialog div { display: flex; flex-wrap: wrap; justify-content: flex-end; gap: 8px; }
/* A button may come up under the finger: the second half of a double tap must not confirm anything. */
.app-dialog div { animation: app-dialog-shield 350ms; }
@keyframes app-dialog-shield { from, to { pointer-events: none; } }
.app-dialog button { min-height: 44px; padding: 0 16px; border: 0; border-radius: 16px; cursor: pointer;
  background: transparent; color: var(--muted); font: 15px/1.4 BeVietnamPro_600SemiBold, system-ui, sans-serif; }
.app-dialog button.main { background: var(--primary); color: var(--onPrimary); }
.app-dialog button.destructive { background: var(--danger); }
`;

function addStyle() {
  // The id marks the sheet as added, so later dialogs share the first one's.
  if (document.getElementById('app-dialog-style')) return;
  const style = document.createElement('style');
  style.id = 'app-dialog-style';
  style.textContent = STYLE;
  document.head.append(style);
}

/**
 * The text is set as plain text: markup in a title or message shows as it was written.
 */
const element = <Name extends keyof HTMLElementTagNameMap>(name: Name, text = '') =>
  Object.assign(document.createElement(name), { textContent: text });

/** The browser's own modal dialog: it holds the focus, closes with Escape and is read out as a dialog. */
function openDialog(title: string, message: string, buttons: DialogButton[]) {
  addStyle();
  const dialog = element('dialog');
  dialog.className = 'app-dialog';
  dialog.setAttribute('aria-label', title);
  const row = element('div');
  for (const { text, look = '', onPress } of buttons) {
    const button = element('button', text);
    button.className = look;
    button.addEventListener('click', () => {
      // Closed first, so that a dialog opened by `onPress` doesn't come up over this one. The
      // close event follows as a task of its own, so the screens still count as covered while
      // `onPress` runs.
      dialog.close();
      onPress?.();
    });
    row.append(button);
  }
  dialog.append(element('h2', title), element('p', message), row);
  const uncover = coverScreens();
  dialog.addEventListener('close', () => {
    dialog.remove();
    uncover();
  });
  // `showModal` throws for an element that isn't in the document, so it is attached first.
  document.body.append(dialog);
  dialog.showModal();
}

export function confirmAction({ title, message, cancel, confirm, destructive, onConfirm }: ConfirmRequest) {
  // Two classes at once: `main` gives the text colour, and `destructive`, which stands later in
  // the sheet with equal weight, replaces the background.
  const look = destructive ? 'main destructive' : 'main';
  // Cancel comes first and so has the focus when the dialog opens: a hasty Enter doesn't confirm.
  openDialog(title, message, [{ text: cancel }, { text: confirm, look, onPress: onConfirm }]);
}

export function showMessage(title: string, message: string) {
  openDialog(title, message, [{ text: 'OK', look: 'main' }]);
}
