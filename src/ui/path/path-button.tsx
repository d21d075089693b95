/*
 * Renders a button in one of three looks, the primary one with an edge below it if asked. That
 * edge is the bottom padding of an outer view around the face. A press turns part of the padding
 * into top margin, so the face sinks while the whole keeps its height and what stands below
 * doesn't move.
 */
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { ownMember } from '@/core/own-member';
import { Pressable } from '@/platform/pressable';
import { Icon, type IconName } from '../icon';
import { Text } from '../text';
import { radii, touch, usePalette } from '../theme';

type PathButtonProps = {
  label: string;
  onPress?: () => void;
  variant?: 'primary' | 'secondary' | 'quiet';
  /** The primary button then stands on an edge, into which a press lowers it. */
  raised?: boolean;
  icon?: IconName;
  disabled?: boolean;
  style?: StyleProp<ViewStyle>;
};

/**
 * `style` goes to the outer Pressable, so it places and sizes the button but doesn't recolour the
 * face.
 */
export function PathButton({
  label,
  onPress,
  variant = 'primary',
  raised = false,
  icon,
  disabled = false,
  style,
}: PathButtonProps) {
  const { colors, journey } = usePalette();
  // A look comes after `styles.face` in the style array, so the 44 of the quiet one replaces the
  // minimum height of 50.
  const looks = {
    primary: { color: colors.onPrimary, face: { backgroundColor: colors.primary } },
    secondary: {
      color: colors.primaryInk,
      face: { backgroundColor: colors.surface, borderWidth: 1.5, borderColor: colors.lineStrong },
    },
    quiet: { color: colors.muted, face: { minHeight: touch.min } },
  };
  // A variant that isn't found gets the primary look.
  const look = ownMember(looks, variant) ?? looks.primary;
  const { color, face } = look;
  // This compares the look and not the name, so a button that fell back to primary can be raised
  // as well.
  const depth = raised && look === looks.primary ? 4 : 0;

  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={label}
      disabled={disabled}
      onPress={() => onPress?.()}
      style={[styles.button, style]}
    >
      {({ pressed }) => {
        // With a depth of 4 a press gives a drop of 3: the margin is 3 and the padding 4 - 3 = 1,
        // which again add up to 4. At depth 0 nothing sinks, and the face dims instead.
        const drop = pressed && depth > 0 ? depth - 1 : 0;
        return (
          <View
            style={[
              styles.edge,
              { marginTop: drop, paddingBottom: depth - drop, opacity: disabled ? 0.45 : 1 },
              depth > 0 && { backgroundColor: journey.nodeShadow },
            ]}
          >
            <View style={[styles.face, face, { opacity: pressed && depth === 0 ? 0.85 : 1 }]}>
              {icon && <Icon name={icon} size={18} color={color} />}
              <Text variant="bodyS" weight="bold" style={[styles.label, { color }]}>
                {label}
              </Text>
            </View>
          </View>
        );
      }}
    </Pressable>
  );
}

const styles = StyleSheet.create({
  button: { alignSelf: 'stretch', borderRadius: radii.xl },
  // Buttons that share a row are equally high.
  edge: { flexGrow: 1, borderRadius: radii.xl },
  face: {
    flexGrow: 1,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 8,
    minHeight: 50,
    paddingHorizontal: 18,
    paddingVertical: 10,
    borderRadius: radii.xl,
  },
  label: { flexShrink: 1, textAlign: 'center' },
});
