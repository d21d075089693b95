import { useTranslation } from 'react-i18next';
import { useReminder, useStored } from '@/core/storage';
import { isReminderPlanned } from '@/shell/reminders/weekly-reminders';
import { SwitchRow } from './rows';
import { useSavedSwitch } from './use-saved-switch';

/** `planned` says when the phone is going to remind. */
export function ReminderSwitch({ title, planned }: { title: string; planned: string }) {
  const { t } = useTranslation();
  const saved = useSavedSwitch('reminder', useReminder());
  const isPlanned = useStored(isReminderPlanned);
  const on = isPlanned ? planned : t('me.reminder.notPlanned');
  return <SwitchRow divider title={title} subtitle={saved.value ? on : t('me.reminder.off')} {...saved} />;
}
