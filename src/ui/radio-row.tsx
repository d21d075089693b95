/*
 * Shows one choice of a group as a pressable row with a ring, a dot when chosen, and a label. It
 * holds no state: the parent passes `selected` and has to change it in answer to `onPress`.
 */
import { StyleSheet, View } from 'react-native';
import { Pressable } from '@/platform/pressable';
import { Text } from './text';
import { radii, usePalette } from './theme';

/**
 * `onPress` is called without the press event. It also fires on a row that is already selected, so
 * the parent must cope with a repeat.
 */
type RadioRowProps = { label: string; selected: boolean; onPress: () => void };

export function RadioRow({ label, selected, onPress }: RadioRowProps) {
  const { colors } = usePalette();
  // The choice shows in more than colour: the border grows from 1.5 to 2, the dot appears and the
  // label turns semibold.
  const row = selected
    ? { backgroundColor: colors.primarySoft, borderColor: colors.primary, borderWidth: 2 }
    : { backgroundColor: colors.surface, borderColor: colors.line, borderWidth: 1.5 };
  return (
    <Pressable
      accessibilityRole="radio"
      accessibilityLabel={label}
      accessibilityState={{ selected }}
      onPress={() => onPress()}
      style={[styles.row, row]}
    >
      <View style={[styles.ring, { borderColor: selected ? colors.primary : colors.waveIdle }]}>
        {selected && <View style={[styles.dot, { backgroundColor: colors.primary }]} />}
      </View>
      <Text variant="bodyS" weight={selected ? 'semibold' : 'regular'} style={styles.label}>
        {label}
      </Text>
    </Pressable>
  );
}

/**
 * The ring is 20 wide with a border of 2, which leaves 16 inside, so the dot of 10 has 3 free on
 * either side.
 */
const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    minHeight: 48,
    paddingHorizontal: 14,
    paddingVertical: 8,
    borderRadius: radii.lg,
  },
  ring: { width: 20, height: 20, borderRadius: 10, borderWidth: 2, alignItems: 'center', justifyContent: 'center' },
  dot: { width: 10, height: 10, borderRadius: 5 },
  label: { flex: 1 },
});
