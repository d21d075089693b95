import { StyleSheet } from 'react-native';
import { Pressable } from '@/platform/pressable';
import { RadioMark } from '../inside/radio-mark';
import { Text } from '../text';
import { radii, usePalette } from '../theme';
import { choiceFrame } from './choice-frame';

type RadioRowProps = { label: string; selected: boolean; onPress: () => void };

export function RadioRow({ label, selected, onPress }: RadioRowProps) {
  const { colors } = usePalette();
  return (
    <Pressable
      accessibilityRole="radio"
      accessibilityLabel={label}
      accessibilityState={{ selected }}
      onPress={() => onPress()}
      style={[styles.row, choiceFrame(selected, colors)]}
    >
      <RadioMark selected={selected} size={20} idleColor={colors.waveIdle} />
      <Text variant="bodyS" weight={selected ? 'semibold' : 'regular'} style={styles.label}>
        {label}
      </Text>
    </Pressable>
  );
}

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
  label: { flex: 1 },
});
