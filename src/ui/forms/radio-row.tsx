/*
 * Draws one option of a single choice as a row with a radio mark, a label and an optional note. It
 * keeps no state: the parent passes `selected` and hears of a tap through `onPress`, also when the
 * row is already selected. The selection shows in the mark, in the weight of the label and in the
 * frame.
 */
import { StyleSheet, View } from 'react-native';
import { Pressable } from '@/platform/pressable';
import { RadioMark } from '../inside/radio-mark';
import { spoken } from '../spoken';
import { Text } from '../text';
import { radii, usePalette } from '../theme';
import { choiceFrame } from './choice-frame';

/**
 * An empty `note` draws no second line. A disabled row keeps its selected look, at half the
 * opacity.
 */
type RadioRowProps = { label: string; note?: string; selected: boolean; disabled?: boolean; onPress: () => void };

export function RadioRow({ label, note, selected, disabled = false, onPress }: RadioRowProps) {
  const { colors } = usePalette();
  return (
    <Pressable
      accessibilityRole="radio"
      accessibilityLabel={spoken(label, note)}
      accessibilityState={{ selected, disabled }}
      disabled={disabled}
      onPress={() => onPress()}
      style={[styles.row, choiceFrame(selected, colors), disabled && styles.disabled]}
    >
      <RadioMark selected={selected} size={20} idleColor={colors.waveIdle} />
      <View style={styles.texts}>
        <Text variant="bodyS" weight={selected ? 'semibold' : 'regular'}>
          {label}
        </Text>
        {note ? (
          <Text variant="caption" tone="soft">
            {note}
          </Text>
        ) : null}
      </View>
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
  texts: { flex: 1 },
  disabled: { opacity: 0.5 },
});
