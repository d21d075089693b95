/*
 * Shows a number in a rounded badge, in primary or warning colours. Its sizes are minimums: a
 * single digit still gets 26 by 26 points, and a longer number or a larger font makes the badge
 * grow.
 */
import { StyleSheet, View } from 'react-native';
import { Text } from '@/ui';
import { radii, usePalette } from '@/ui/theme';

export function NumberBadge({ n, tone = 'primary' }: { n: number; tone?: 'primary' | 'warn' }) {
  const { colors } = usePalette();
  return (
    <View style={[styles.badge, { backgroundColor: tone === 'warn' ? colors.warnBg : colors.primarySoft }]}>
      <Text variant="caption" weight="bold" tone={tone}>
        {n}
      </Text>
    </View>
  );
}

const styles = StyleSheet.create({
  badge: {
    minWidth: 26,
    minHeight: 26,
    paddingHorizontal: 6,
    borderRadius: radii.pill,
    alignItems: 'center',
    justifyContent: 'center',
  },
});
