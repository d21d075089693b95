import { useTranslation } from 'react-i18next';
import { showMessage } from '@/platform/dialogs';
import { changeAnswer } from '@/shell/onboarding/pending-saves';
import { currentSession } from '@/shell/session-end';
import { useAction } from '@/shell/use-action';

/** A switch that moves at once, takes no other press until the gateway has answered, and goes back if it refuses. */
export function useSavedSwitch(setting: 'reminder' | 'newsEmails', [value, show]: [boolean, (on: boolean) => void]) {
  const { t } = useTranslation();
  const { busy, run } = useAction();
  const save = (on: boolean) =>
    run(`settings.${setting}`, async () => {
      const session = currentSession();
      show(on);
      await changeAnswer(setting, on, !on).catch((error: unknown) => {
        if (session !== currentSession()) return;
        show(!on);
        showMessage(t('me.settingsFailed.title'), t('me.settingsFailed.message'));
        throw error;
      });
    });
  return { value, disabled: busy, onChange: (on: boolean) => void save(on) };
}
