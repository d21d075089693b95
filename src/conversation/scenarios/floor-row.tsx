/*
 * Draws a chip for each floor of a scenario and hands the number of the pressed one to the caller.
 * A floor above the unlocked one is disabled and shows a lock, and the highest open one is filled.
 * The scenario card caps the unlocked floor at the last one beforehand; without that, no chip
 * would be filled once all are done.
 */
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { Pressable } from '@/platform/pressable';
import type { ScenarioFloors } from '@/services/http/conversation/scenarios.records';
import { Icon, Text } from '@/ui';
import { radii, touch, usePalette } from '@/ui/theme';
import { floorName } from '../names';

type FloorRowProps = { floors: ScenarioFloors; onPick: (floor: number) => void };

export function FloorRow({ floors: { base, max, unlocked }, onPick }: FloorRowProps) {
  const { t } = useTranslation();
  const { colors } = usePalette();
  // Both ends count: base 1 and max 4 give a length of 4 and the floors 1, 2, 3, 4.
  return (
    <View style={styles.row}>
      {Array.from({ length: max - base + 1 }, (_, step) => base + step).map((n) => {
        const floor = { n, name: floorName(t, n) };
        // With 2 unlocked, floors 1 and 2 can be played and 3 is locked, its label naming floor 2
        // as the one before.
        const isLocked = n > unlocked;
        return (
          <Pressable
            key={n}
            accessibilityRole="button"
            accessibilityLabel={
              isLocked ? t('scenarios.floorLocked', { ...floor, prev: n - 1 }) : t('scenarios.floorPlay', floor)
            }
            disabled={isLocked}
            onPress={() => onPick(n)}
            style={styles.target}
          >
            <View
              style={[
                styles.chip,
                n === unlocked
                  ? { backgroundColor: colors.primarySoft, borderColor: colors.primarySoft }
                  : { borderColor: colors.lineStrong },
              ]}
            >
              {isLocked && <Icon name="lock" size={13} color={colors.muted} />}
              <Text variant="micro" weight={isLocked ? 'medium' : 'bold'} tone={isLocked ? 'muted' : 'primary'}>
                {t('scenarios.floorItem', floor)}
              </Text>
            </View>
          </Pressable>
        );
      })}
    </View>
  );
}

/**
 * The target is taller than the chip needs, so that the small chip is still easy to hit.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', flexWrap: 'wrap', columnGap: 6 },
  target: { minHeight: touch.min, justifyContent: 'center', borderRadius: radii.pill },
  chip: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 4,
    paddingHorizontal: 10,
    paddingVertical: 8,
    borderWidth: 1,
    borderRadius: radii.pill,
  },
});
