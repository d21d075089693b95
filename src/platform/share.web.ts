import { showMessage } from './dialogs';
import type { shareMessage as onPhone } from './share';

export const shareMessage: typeof onPhone = async (message, copyTitle) => {
  // Many desktop browsers have no share sheet.
  if (!navigator.share) return showMessage(copyTitle, message);
  try {
    await navigator.share({ text: message });
  } catch (error) {
    // That is how a browser says that the learner closed the sheet.
    if ((error as { name?: unknown } | null)?.name !== 'AbortError') throw error;
  }
};
