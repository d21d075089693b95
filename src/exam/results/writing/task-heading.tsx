/*
 * Sets a task's number as a heading at one end of a row, and whatever the caller passes, such as a
 * pill with the band, at the other.
 */
import type { ReactNode } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { Text } from '@/ui';

export function TaskHeading({ n, children }: { n: number; children: ReactNode }) {
  const { t } = useTranslation();
  return (
    <View style={styles.row}>
      <Text variant="h3" accessibilityRole="header">
        {t('exam.writing.task', { n })}
      </Text>
      <View>{children}</View>
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', gap: 12 },
});
