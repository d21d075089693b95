import { StyleSheet, View } from 'react-native';
import { Pressable } from '@/platform/pressable';
import { Icon, Text } from '@/ui';
import type { IconName } from '@/ui/icon';
import { radii, usePalette } from '@/ui/theme';

type RowLinkProps = { title: string; sub?: string; icon?: IconName; onPress: () => void };

export function RowLink({ title, sub, icon, onPress }: RowLinkProps) {
  const { colors } = usePalette();
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={sub ? `${title}. ${sub}` : title}
      onPress={() => onPress()}
      style={({ pressed }) => [
        styles.row,
        { backgroundColor: colors.surface, borderColor: colors.line, opacity: pressed ? 0.85 : 1 },
      ]}
    >
      {icon && <Icon name={icon} size={20} color={colors.inkSoft} />}
      <View style={styles.texts}>
        <Text variant="bodyS" weight="semibold">
          {title}
        </Text>
        {sub ? (
          <Text variant="caption" tone="muted">
            {sub}
          </Text>
        ) : null}
      </View>
      <Icon name="chevronRight" size={20} color={colors.faint} />
    </Pressable>
  );
}

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    minHeight: 56,
    paddingHorizontal: 14,
    paddingVertical: 10,
    borderWidth: 1,
    borderRadius: radii.lg,
  },
  texts: { flex: 1 },
});
