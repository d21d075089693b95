/*
 * Shows an error line with a retry button beside it, and leaves the loading itself to the caller
 * through `onRetry`.
 */
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { Button, ErrorLine, PathCard } from '@/ui';

/** Stands in for the day's card when nothing but that failed to load. */
export function TodayFailed({ onRetry }: { onRetry: () => void }) {
  const { t } = useTranslation();
  return (
    <PathCard raised padding={12}>
      <View style={styles.row}>
        <View style={styles.text}>
          <ErrorLine message={t('path.todayFailed')} />
        </View>
        <Button variant="secondary" size="xs" fullWidth={false} label={t('common.retry')} onPress={onRetry} />
      </View>
    </PathCard>
  );
}

/**
 * The text asks for 110 and grows into what is left. Where both don't fit in one row, the button
 * wraps below.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: 8 },
  text: { flexGrow: 1, flexBasis: 110 },
});
