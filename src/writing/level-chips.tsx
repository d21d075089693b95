/*
 * Draws a row of chips, one for each level, and marks the current one by colour and through
 * accessibility props. With ticksLower the levels below it take the ok colours and a check mark.
 * It only displays, and the level is also the React key, so a list must not repeat one.
 */
import { StyleSheet, View } from 'react-native';
import { Icon, Text } from '@/ui';
import { radii, usePalette } from '@/ui/theme';

type LevelChipsProps<Level> = {
  levels: readonly Level[];
  current: Level;
  nameOf: (level: Level) => string;
  /** Ticks off the levels below the current one. */
  ticksLower?: boolean;
};

// A browser has no "selected" for what can't be pressed.
const CURRENT = { accessibilityState: { selected: true }, 'aria-current': 'step' };

export function LevelChips<Level extends number>({ levels, current, nameOf, ticksLower }: LevelChipsProps<Level>) {
  const { colors } = usePalette();
  return (
    <View style={styles.row}>
      {levels.map((level) => {
        const isCurrent = level === current;
        // Compares values, not places in the list: with current 3 and ticksLower set, 1 and 2 are
        // ticked, 3 is filled with primary and 4 stays plain. Never true together with isCurrent.
        const isDone = ticksLower && level < current;
        const fill = isCurrent ? colors.primary : isDone ? colors.okBg : colors.chip;
        return (
          <View key={level} accessible {...(isCurrent && CURRENT)} style={[styles.chip, { backgroundColor: fill }]}>
            {isDone && <Icon name="check" size={12} strokeWidth={3} color={colors.ok} />}
            <Text variant="micro" weight="bold" tone={isCurrent ? 'onPrimary' : isDone ? 'ok' : 'soft'}>
              {nameOf(level)}
            </Text>
          </View>
        );
      })}
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', flexWrap: 'wrap', gap: 6 },
  chip: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 4,
    paddingHorizontal: 10,
    paddingVertical: 4,
    borderRadius: radii.pill,
  },
});
