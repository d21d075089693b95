/*
 * Draws one answer option as a radio row: its id, its text and, once graded, a tick or a cross.
 * The row keeps no state; the parent says whether it is selected, marked or disabled and hears of
 * a tap through `onPress`. In the look a mark wins over the selection, while screen readers are
 * told of both.
 */
import { useTranslation } from 'react-i18next';
import { StyleSheet } from 'react-native';
import { useTarget } from '@/core/target';
import { Pressable } from '@/platform/pressable';
import { Icon, Text } from '@/ui';
import { choiceFrame } from '@/ui/forms/choice-frame';
import { radii, touch, usePalette } from '@/ui/theme';

type OptionRowProps = {
  option: { id: string; text: string };
  /**
   * Still reported as checked when the row has a mark; just the coloring gives way.
   */
  selected: boolean;
  /** What the grading says of this option, if anything. */
  mark: 'right' | 'wrong' | null;
  /**
   * Set once graded and while answers are being sent, so that a choice can't change under its
   * grading.
   */
  disabled: boolean;
  onPress: () => void;
};

export function OptionRow({ option: { id, text }, selected, mark, disabled, onPress }: OptionRowProps) {
  const { t } = useTranslation();
  const { colors } = usePalette();
  const [target] = useTarget();
  // Without a mark this comes out as `danger` too, but the border and the icon that use it are
  // drawn with a mark alone.
  const markColor = mark === 'right' ? colors.ok : colors.danger;
  // Equally thick in every state, so that a tap doesn't move the rows below.
  const frame = [choiceFrame(selected && !mark, colors, 2), mark && { borderColor: markColor }];
  return (
    <Pressable
      accessibilityRole="radio"
      accessibilityLabel={t('blocks.option', { id, text })}
      accessibilityHint={mark ? t(mark === 'right' ? 'blocks.correct' : 'blocks.wrong') : undefined}
      accessibilityState={{ selected, checked: selected, disabled }}
      disabled={disabled}
      onPress={onPress}
      style={({ pressed }) => [styles.row, frame, pressed && styles.pressed]}
    >
      <Text variant="bodyS" weight="bold" tone={selected && !mark ? 'primary' : 'muted'}>
        {id}
      </Text>
      <Text variant="bodyS" language={target} style={styles.text}>
        {text}
      </Text>
      {mark && <Icon name={mark === 'right' ? 'check' : 'close'} size={18} color={markColor} />}
    </Pressable>
  );
}

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 10,
    minHeight: touch.min,
    paddingHorizontal: 12,
    paddingVertical: 10,
    borderRadius: radii.md,
  },
  pressed: { opacity: 0.85 },
  text: { flex: 1, userSelect: 'none' },
});
