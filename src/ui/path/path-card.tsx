/*
 * Frames its children as a card, flat or raised. The ledge of a raised card is the bottom padding
 * of an outer view that shows below the inner one, so there `style` reaches the outer view and
 * `padding` the inner one.
 */
import type { ReactNode } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { radii, usePalette } from '../theme';

type PathCardProps = {
  children?: ReactNode;
  /** The card then stands on a ledge. */
  raised?: boolean;
  padding?: number;
  style?: StyleProp<ViewStyle>;
};

export function PathCard({ children, raised = false, padding = 14, style }: PathCardProps) {
  const { colors, journey } = usePalette();
  if (!raised) {
    return (
      <View style={[styles.flat, { padding, borderColor: colors.line, backgroundColor: colors.surface }, style]}>
        {children}
      </View>
    );
  }
  // Both layers have the same radius, so the ledge follows the lower corners of the card.
  return (
    <View style={[styles.ledge, { backgroundColor: journey.line }, style]}>
      <View style={[styles.raised, { padding, borderColor: journey.line, backgroundColor: journey.card }]}>
        {children}
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  flat: { borderWidth: 1, borderRadius: radii.lg },
  ledge: { paddingBottom: 3, borderRadius: radii['2xl'] },
  raised: { borderWidth: 1, borderRadius: radii['2xl'] },
});
