import { reload } from '@/platform/updates';
import { colors } from '@/ui/palettes';
import { markCleanExit } from '../crash/alive-marker';

/** Loads the app's code again, the newest that was downloaded. */
export function reloadApp() {
  markCleanExit();
  void reload({ backgroundColor: colors.canvas, spinnerColor: colors.primary }).catch(() => undefined);
}
