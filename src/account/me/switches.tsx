import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { useRemoteConfig } from '@/core/remote-config';
import { useReminder } from '@/core/storage';
import { showMessage } from '@/platform/dialogs';
import { changeAnswer } from '@/shell/onboarding/pending-saves';
import { currentSession } from '@/shell/session-end';
import { useAction } from '@/shell/use-action';
import { stopGuide } from '@/voice/guide/guide-voice';
import { useGuideSetting } from '@/voice/guide/use-guide';
import { SwitchRow } from '../rows';

export function GuideSwitch() {
  const { t } = useTranslation();
  const [isOn, setOn] = useGuideSetting();
  const change = (on: boolean) => {
    setOn(on);
    if (!on) stopGuide();
  };
  return (
    <SwitchRow divider title={t('guideVoice.title')} subtitle={t('guideVoice.note')} value={isOn} onChange={change} />
  );
}

export function ReminderSwitch() {
  const { t } = useTranslation();
  const { defaultReminderTime: time } = useRemoteConfig();
  const saved = useSavedSwitch('reminder', useReminder());
  const subtitle = saved.value ? t('me.reminder.at', { time }) : t('me.reminder.off');
  return <SwitchRow divider title={t('me.reminder.title')} subtitle={subtitle} {...saved} />;
}

export function NewsSwitch({ isOnAtFirst }: { isOnAtFirst: boolean }) {
  const { t } = useTranslation();
  const state = useState(isOnAtFirst);
  const saved = useSavedSwitch('newsEmails', state);
  return <SwitchRow title={t('me.news.title')} subtitle={t('me.news.note')} {...saved} />;
}

/** A switch that moves at once, takes no other press until the gateway has answered, and goes back if it refuses. */
function useSavedSwitch(setting: 'reminder' | 'newsEmails', [value, show]: [boolean, (on: boolean) => void]) {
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
