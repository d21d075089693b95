/*
 * Closes a run once there is no section to show: it offers to finish, or to go back to what was
 * skipped. The runner owns finishing and passes its progress in, while going back has an action of
 * its own here.
 */
import { useTranslation } from 'react-i18next';
import { StyleSheet } from 'react-native';
import { useAction } from '@/shell/use-action';
import { Button, Card, ErrorLine, TapShield, Text, WaitBlock } from '@/ui';

type CheckEndProps = {
  skipped: number;
  /**
   * The runner also sets this while an earlier visit's answer is awaited and nothing is skipped,
   * which keeps the finish button away until then.
   */
  busy: boolean;
  failed: boolean;
  onFinish: () => void;
  onBack: () => Promise<void>;
};

/** What stands where no section is left to offer. */
export function CheckEnd({ skipped, busy, failed, onFinish, onBack }: CheckEndProps) {
  const { t } = useTranslation();
  const back = useAction();
  // Either action locks both buttons of the card, so the check can't be finished while its skipped
  // parts are being brought back.
  const isWaiting = busy || back.busy;
  // With 2 skipped, the card stays during finishing, with its buttons disabled above the wait
  // block. With 0 skipped, the wait block or the error replaces the finish button.
  return (
    <TapShield style={styles.column}>
      {skipped === 0 && !busy && !failed && (
        <>
          <Text>{t('checks.run.allDone')}</Text>
          <Button label={t('checks.run.finishNow')} onPress={onFinish} />
        </>
      )}
      {skipped > 0 && (
        <Card style={styles.column}>
          <Text variant="h3" accessibilityRole="header">
            {t('checks.run.skippedTitle')}
          </Text>
          <Text variant="bodyS" tone="soft">
            {t('checks.run.skippedMessage', { count: skipped })}
          </Text>
          <Button
            label={t('checks.run.back')}
            disabled={isWaiting}
            onPress={() => void back.run('check.back', onBack)}
          />
          <Button label={t('checks.run.finishNow')} variant="secondary" disabled={isWaiting} onPress={onFinish} />
        </Card>
      )}
      {busy && <WaitBlock note label={t('checks.run.finishing')} />}
      {failed && (
        <>
          <ErrorLine message={t('checks.run.finishFailed')} />
          <Button label={t('common.retry')} variant="secondary" onPress={onFinish} />
        </>
      )}
    </TapShield>
  );
}

const styles = StyleSheet.create({ column: { gap: 12 } });
