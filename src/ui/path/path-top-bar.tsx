/*
 * Lays out a row with an optional back or close button and an optional title. With neither of them
 * the bar still keeps its minimum height of 44, so the content below doesn't jump when they come
 * or go.
 */
import { StyleSheet, View } from 'react-native';
import { Pressable } from '@/platform/pressable';
import { Icon } from '../icon';
import { Text } from '../text';
import { radii, touch, usePalette } from '../theme';

type PathTopBarProps = {
  leading?: 'back' | 'close';
  leadingLabel?: string;
  onLeadingPress?: () => void;
  title?: string;
};

/**
 * The button shows an icon without text, so `leadingLabel` is its name for a screen reader. The
 * type doesn't demand it: pass it whenever `leading` is set.
 */
export function PathTopBar({ leading, leadingLabel, onLeadingPress, title }: PathTopBarProps) {
  const { colors } = usePalette();
  return (
    <View style={styles.bar}>
      {leading && (
        <Pressable
          accessibilityRole="button"
          accessibilityLabel={leadingLabel}
          hitSlop={6}
          onPress={() => onLeadingPress?.()}
          style={({ pressed }) => [
            styles.button,
            { borderColor: colors.line, backgroundColor: colors.surface, opacity: pressed ? 0.6 : 1 },
          ]}
        >
          <Icon name={leading === 'back' ? 'chevronLeft' : 'close'} size={20} color={colors.ink} strokeWidth={2.4} />
        </Pressable>
      )}
      {title ? (
        <Text variant="micro" weight="bold" tone="muted" style={styles.title}>
          {title}
        </Text>
      ) : null}
    </View>
  );
}

/**
 * The button is 40 wide, under `touch.min`, but its `hitSlop` of 6 on both sides widens the target
 * to 52.
 */
const styles = StyleSheet.create({
  bar: { flexDirection: 'row', alignItems: 'center', gap: 12, minHeight: touch.min },
  button: {
    width: 40,
    height: 40,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: radii.sm,
    borderWidth: 1,
  },
  title: { flex: 1, textTransform: 'uppercase', letterSpacing: 0.6 },
});
