/*
 * Wraps an icon in a button whose box is `touch.min` on each side, whatever the icon's own size.
 * The label is spoken but never drawn, and the colour falls back to the theme's ink.
 */
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { Pressable } from '@/platform/pressable';
import { Icon, type IconName } from './icon';
import { radii, touch, usePalette } from './theme';

type IconButtonProps = {
  icon: IconName;
  /** For screen readers only. */
  label: string;
  onPress?: () => void;
  color?: string;
  size?: number;
  /**
   * Lands on the outer pressable, while the fade of a press is on the inner box: a background
   * given here keeps its full strength when pressed.
   */
  style?: StyleProp<ViewStyle>;
};

export function IconButton({ icon, label, onPress, color, size = 24, style }: IconButtonProps) {
  const { colors } = usePalette();
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={label}
      hitSlop={4}
      onPress={() => onPress?.()}
      style={[styles.button, style]}
    >
      {({ pressed }) => (
        <View style={[styles.box, { opacity: pressed ? 0.6 : 1 }]}>
          <Icon name={icon} size={size} color={color ?? colors.ink} />
        </View>
      )}
    </Pressable>
  );
}

const styles = StyleSheet.create({
  button: { borderRadius: radii.md },
  box: { width: touch.min, height: touch.min, alignItems: 'center', justifyContent: 'center' },
});
