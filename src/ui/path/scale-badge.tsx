import { StyleSheet, View } from 'react-native';
import { Icon } from '../icon';
import { Text } from '../text';
import { radii, usePalette } from '../theme';

type ScaleBadgeProps = {
  score?: { notReady?: boolean } | null;
  /** The formatted score. */
  text: string;
};

export function ScaleBadge({ score, text }: ScaleBadgeProps) {
  const { colors } = usePalette();
  const isReady = score != null && !score.notReady;
  const color = isReady ? colors.primaryInk : colors.muted;
  return (
    <View style={[styles.badge, { backgroundColor: isReady ? colors.primarySoft : colors.chip }]}>
      <Icon name="chart" size={13} color={color} />
      <Text variant="micro" weight="bold" style={[styles.text, { color }]}>
        {text}
      </Text>
    </View>
  );
}

const styles = StyleSheet.create({
  badge: {
    flexDirection: 'row',
    alignItems: 'center',
    alignSelf: 'flex-start',
    maxWidth: '100%',
    gap: 6,
    paddingHorizontal: 10,
    paddingVertical: 4,
    borderRadius: radii.pill,
  },
  text: { flexShrink: 1 },
});
