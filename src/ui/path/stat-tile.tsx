/*
 * Shows a figure above its label in a bordered tile. A screen reader gets them the other way
 * round, as in "Words: 120", so that the listener knows what is counted before hearing the number.
 */
import { StyleSheet, View } from 'react-native';
import { readAsOne } from '@/platform/accessibility/read-as-one';
import { Text } from '../text';
import { radii, usePalette } from '../theme';

export function StatTile({ value, label }: { value: string; label: string }) {
  const { colors } = usePalette();
  return (
    <View
      {...readAsOne(`${label}: ${value}`)}
      style={[styles.tile, { borderColor: colors.line, backgroundColor: colors.surface }]}
    >
      <Text variant="h3" style={styles.value}>
        {value}
      </Text>
      <Text variant="micro" tone="muted" style={styles.label}>
        {label}
      </Text>
    </View>
  );
}

/**
 * `flex: 1` with `minWidth: 0` lets tiles in one row share its width evenly, even where a label is
 * wider than its share.
 */
const styles = StyleSheet.create({
  tile: {
    flex: 1,
    minWidth: 0,
    alignItems: 'center',
    gap: 2,
    paddingHorizontal: 4,
    paddingVertical: 10,
    borderRadius: radii.md,
    borderWidth: 1,
  },
  value: { textAlign: 'center', fontVariant: ['tabular-nums'] },
  label: { textAlign: 'center' },
});
