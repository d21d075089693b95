/*
 * Finds the check to offer and draws a card that opens it or puts it off. The choice is made when
 * the data loads, which happens again when the screen regains focus. Putting it off writes to
 * storage, and the card hides from that alone, without a new load.
 */
import { router } from 'expo-router';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { useStored } from '@/core/storage';
import { useAsync, useRefreshOnFocus } from '@/core/use-async';
import { services } from '@/services';
import { PATH_ROUTES } from '@/shell/navigation/path-routes';
import { IconTile, PathButton, PathCard, Text } from '@/ui';
import { raiseTapShields } from '@/ui/tap-shield';
import { dueCheck, isSnoozed, snooze } from './check-schedule';

/** Offers one check that is due. After "Later" the next one waits until the learner comes back to the screen. */
export function CheckDueCard() {
  const { t } = useTranslation();
  // `isSnoozed` is passed in so that a check which was put off gives way to the next one due.
  const load = useAsync(async () => dueCheck(await services.checks.next(), isSnoozed));
  useRefreshOnFocus(load.refresh);
  // Loading and failure both end as null, so the card is simply absent then.
  const due = load.status === 'ready' ? load.data : null;
  // The loaded choice stays the same after "Later", so its snooze has to be looked up again here.
  const isPutOff = useStored(() => due !== null && isSnoozed(due.kind, due.ref));

  if (!due || isPutOff) return null;
  const { kind, ref, resume } = due;
  const putOff = () => {
    // What stood below the card comes up under the finger.
    raiseTapShields();
    // This removes the card, so the shields have to be up before it.
    snooze(kind, ref);
  };
  return (
    <PathCard style={styles.card}>
      <View style={styles.row}>
        <IconTile icon="flag" />
        <View style={styles.share}>
          <Text variant="bodyS" weight="bold">
            {t(`checks.due.title.${kind}`)}
          </Text>
          <Text variant="caption" tone="muted">
            {resume ? t('checks.due.resume') : t(`checks.due.body.${kind}`)}
          </Text>
        </View>
      </View>
      <View style={styles.row}>
        <PathButton
          label={t(resume ? 'checks.due.continue' : 'checks.due.start')}
          onPress={() => router.navigate(PATH_ROUTES.check(kind, ref))}
          style={styles.share}
        />
        <PathButton variant="secondary" label={t('checks.due.later')} onPress={putOff} style={styles.share} />
      </View>
    </PathCard>
  );
}

const styles = StyleSheet.create({
  card: { gap: 12 },
  row: { flexDirection: 'row', alignItems: 'center', gap: 10 },
  share: { flex: 1, minWidth: 0 },
});
