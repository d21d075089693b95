/*
 * Draws a bordered button whose state and size come wholly from its props. It keeps no state of
 * its own, so the caller decides when it counts as active and what a press does. The props pick
 * three sets of styles, for state, width and size, which are laid over one shared base.
 */
import { StyleSheet, View } from 'react-native';
import { Pressable } from '@/platform/pressable';
import { Icon, Text } from '@/ui';
import type { IconName } from '@/ui/icon';
import { radii, touch, usePalette } from '@/ui/theme';

type OutlineButtonProps = {
  label: string;
  icon?: IconName;
  /** What the button started is under way. */
  active?: boolean;
  onPress: () => void;
  /** Its share of the row; 0 keeps it as wide as its label. */
  flex?: number;
  size?: 'md' | 'lg';
};

export function OutlineButton({ label, icon, active = false, onPress, flex = 1, size = 'md' }: OutlineButtonProps) {
  const { colors } = usePalette();
  const isLarge = size === 'lg';
  // The active border is half a point thicker as well as recoloured, so the state doesn't rest on
  // colour alone.
  const look = active
    ? { borderWidth: 2, borderColor: colors.primary, backgroundColor: colors.primarySoft }
    : { borderWidth: 1.5, borderColor: colors.lineStrong, backgroundColor: colors.surface };
  // A zero basis shares out the row by `flex` instead of by label length: two buttons with flex 1
  // in a row of 308 with a gap of 8 get about 150 each. The side padding is small here because
  // long labels must still fit their share.
  const share =
    flex > 0
      ? ({ flexGrow: flex, flexShrink: 1, flexBasis: 0, paddingHorizontal: 5 } as const)
      : ({ alignSelf: 'flex-start', paddingHorizontal: 14 } as const);
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={label}
      accessibilityState={{ selected: active }}
      onPress={() => onPress()}
      style={({ pressed }) => [
        styles.button,
        { minHeight: isLarge ? 48 : touch.min, opacity: pressed ? 0.7 : 1 },
        share,
        look,
      ]}
    >
      {icon && (
        <View>
          <Icon name={icon} size={isLarge ? 20 : 16} color={colors.primaryInk} />
        </View>
      )}
      <Text variant={isLarge ? 'bodyS' : 'caption'} weight="semibold" tone="primary" style={styles.label}>
        {label}
      </Text>
    </Pressable>
  );
}

const styles = StyleSheet.create({
  button: {
    minWidth: 0,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 6,
    paddingVertical: 6,
    borderRadius: radii.lg,
  },
  label: { flexShrink: 1, textAlign: 'center' },
});
