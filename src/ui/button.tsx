/*
 * Draws a button with a label and an optional icon. `lookOf` turns the variant into colours, and
 * `Button` adds the size and the pressed or disabled state. There are two layers: the outer
 * `Pressable` has the role, the width and the caller's style, and the box inside has the fill, the
 * border and the padding.
 */
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { Pressable } from '@/platform/pressable';
import { Icon, type IconName } from './icon';
import { Text, type TextTone } from './text';
import { type PaletteColors, radii, touch, usePalette } from './theme';

type ButtonVariant = 'primary' | 'secondary' | 'text' | 'onDark' | 'light' | 'record';
type ButtonSize = 'lg' | 'md' | 'sm' | 'xs';

/**
 * These are minimum heights, so a label that wraps or is enlarged makes the button taller instead
 * of being cut.
 */
const HEIGHTS: Record<ButtonSize, number> = { lg: 56, md: 54, sm: 48, xs: touch.min };

/**
 * `fill` and `border` are colours ready to draw, while `tone` is a name that `Text` looks up.
 * Without a `border` no line is drawn.
 */
type ButtonLook = { fill: string; tone: TextTone; border?: string };

function lookOf(variant: ButtonVariant, colors: PaletteColors): ButtonLook {
  switch (variant) {
    case 'primary':
      return { fill: colors.primary, tone: 'onPrimary' };
    case 'secondary':
      return { fill: colors.surface, tone: 'primary', border: colors.primary };
    case 'text':
      return { fill: 'transparent', tone: 'muted' };
    case 'onDark':
      // Mostly transparent, so the ground behind the button shows through and belongs to its look.
      return { fill: 'rgba(255,255,255,0.14)', tone: 'onDark' };
    case 'light':
      return { fill: colors.surface, tone: 'primary' };
    case 'record':
      return { fill: colors.record, tone: 'onPrimary' };
  }
}

type ButtonProps = {
  label: string;
  onPress?: () => void;
  variant?: ButtonVariant;
  /**
   * Has no effect on the 'text' variant, which takes its height from `textBox`.
   */
  size?: ButtonSize;
  icon?: IconName;
  disabled?: boolean;
  /**
   * When false, the button is as wide as its content and stands at the start of its column.
   */
  fullWidth?: boolean;
  /**
   * Goes to the outer layer: margins and widths work as expected, but a background set here lies
   * behind the box and its fill.
   */
  style?: StyleProp<ViewStyle>;
  accessibilityHint?: string;
};

export function Button({
  label,
  onPress,
  variant = 'primary',
  size = 'lg',
  icon,
  disabled = false,
  fullWidth = true,
  style,
  accessibilityHint,
}: ButtonProps) {
  const { colors } = usePalette();
  const look = lookOf(variant, colors);
  const isText = variant === 'text';
  // An icon needs a colour, not a tone. The two tones for filled buttons are also names in the
  // palette; the others share `primaryInk`, so a 'text' button has a muted label beside an icon in
  // that colour.
  const iconColor = look.tone === 'onDark' || look.tone === 'onPrimary' ? colors[look.tone] : colors.primaryInk;

  // `onPress` is wrapped so that the caller's function gets no press event as an argument. For the
  // opacity, disabled goes before pressed: 0.45, then 0.85, then 1.
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={label}
      accessibilityHint={accessibilityHint}
      disabled={disabled}
      onPress={() => onPress?.()}
      style={[styles.button, fullWidth ? styles.fullWidth : styles.narrow, style]}
    >
      {({ pressed }) => (
        <View
          style={[
            styles.box,
            isText ? styles.textBox : { minHeight: HEIGHTS[size] },
            { backgroundColor: look.fill, opacity: disabled ? 0.45 : pressed ? 0.85 : 1 },
            look.border !== undefined && { borderColor: look.border, borderWidth: 1.5 },
          ]}
        >
          {icon && <Icon name={icon} size={20} color={iconColor} />}
          <Text
            variant={isText ? 'bodyS' : 'lead'}
            weight={isText ? 'semibold' : 'bold'}
            tone={look.tone}
            style={styles.label}
          >
            {label}
          </Text>
        </View>
      )}
    </Pressable>
  );
}

/**
 * `flexGrow` lets the box fill a button that the caller's style makes taller. `flexShrink` on the
 * label makes a long text wrap beside the icon instead of pushing out of the box.
 */
const styles = StyleSheet.create({
  button: { borderRadius: radii.xl },
  fullWidth: { alignSelf: 'stretch' },
  narrow: { alignSelf: 'flex-start' },
  box: {
    flexGrow: 1,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 8,
    paddingHorizontal: 20,
    paddingVertical: 10,
    borderRadius: radii.xl,
  },
  textBox: { minHeight: touch.min, paddingHorizontal: 12, paddingVertical: 6 },
  // A double click in a browser would otherwise mark it.
  label: { flexShrink: 1, textAlign: 'center', userSelect: 'none' },
});
