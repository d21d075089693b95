import { useTranslation } from 'react-i18next';
import { useReminder, useStored } from '@/core/storage';
import { saveAnswer } from '@/shell/onboarding/pending-saves';
import { reminderLacks } from '@/shell/reminders/weekly-reminders';
import { SwitchRow } from './rows';

/** `planned` says when the phone is going to remind. It obeys the switch at once; the gateway hears of it when it can. */
export function ReminderSwitch({ title, planned }: { title: string; planned: string }) {
  const { t } = useTranslation();
  const [isOn, setOn] = useReminder();
  const lacks = useStored(reminderLacks);
  const on = lacks === null ? planned : t(`me.reminder.lacks.${lacks}`);
  const change = (on: boolean) => {
    setOn(on);
    void saveAnswer('reminder', on).catch(() => undefined);
  };
  return <SwitchRow divider title={title} subtitle={isOn ? on : t('me.reminder.off')} value={isOn} onChange={change} />;
}
