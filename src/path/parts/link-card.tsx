/*
 * Draws a pressable card with an icon, a title and a line below it, in one of three shapes. The
 * title and the line are joined into one spoken label, so a screen reader meets a single button.
 */
import { StyleSheet, View } from 'react-native';
import { Pressable } from '@/platform/pressable';
import { Icon, IconTile, Text } from '@/ui';
import type { IconName } from '@/ui/icon';
import { spoken } from '@/ui/spoken';
import { radii, usePalette } from '@/ui/theme';

type LinkCardProps = {
  icon: IconName;
  title: string;
  sub: string;
  onPress: () => void;
  /** A tile shares its line with another where there is room, a half always. */
  shape?: 'row' | 'tile' | 'half';
  highlight?: boolean;
};

/**
 * The shape doubles as the key into the styles, so a new shape needs a style of the same name.
 * Only a row sets its texts beside the icon and ends in a chevron.
 */
export function LinkCard({ icon, title, sub, onPress, shape = 'row', highlight = false }: LinkCardProps) {
  const { colors } = usePalette();
  const look = {
    backgroundColor: colors.surface,
    borderColor: highlight ? colors.primary : colors.line,
    borderWidth: highlight ? 2 : 1,
  };
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={spoken(title, sub)}
      onPress={onPress}
      style={({ pressed }) => [styles.card, styles[shape], look, { opacity: pressed ? 0.8 : 1 }]}
    >
      <IconTile icon={icon} size={36} />
      <View style={shape === 'row' && styles.texts}>
        <Text variant="bodyS" weight="bold">
          {title}
        </Text>
        <Text variant="micro" tone="muted">
          {sub}
        </Text>
      </View>
      {shape === 'row' && <Icon name="chevronRight" size={18} color={colors.faint} />}
    </Pressable>
  );
}

/**
 * Two halves take 94% of the line and leave 6% for the gap of the parent, and a third no longer
 * fits. Two tiles share a line from 280 points plus the gap.
 */
const styles = StyleSheet.create({
  card: { padding: 12, borderRadius: radii.lg },
  row: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  tile: { flexGrow: 1, flexBasis: 140, gap: 8 },
  half: { flexGrow: 1, flexBasis: '47%', minHeight: 100, gap: 8 },
  texts: { flex: 1, minWidth: 0 },
});
