/*
 * Draws a bordered row that works as one button, with a title, an optional line below, an optional
 * icon and a chevron at the end.
 */
import { StyleSheet } from 'react-native';
import { Pressable } from '@/platform/pressable';
import { Chevron, Icon, RowBody } from '@/ui';
import type { IconName } from '@/ui/icon';
import { spoken } from '@/ui/spoken';
import { radii, usePalette } from '@/ui/theme';

type RowLinkProps = { title: string; sub?: string; icon?: IconName; onPress: () => void };

/**
 * `onPress` is called without the press event, so a handler with optional parameters doesn't
 * receive it by mistake. `sub` is used twice, as the caption and in the spoken label, so that both
 * tell the same.
 */
export function RowLink({ title, sub, icon, onPress }: RowLinkProps) {
  const { colors } = usePalette();
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={spoken(title, sub)}
      onPress={() => onPress()}
      style={({ pressed }) => [
        styles.row,
        { backgroundColor: colors.surface, borderColor: colors.line, opacity: pressed ? 0.85 : 1 },
      ]}
    >
      <RowBody
        title={title}
        caption={sub}
        weight="semibold"
        leading={icon && <Icon name={icon} size={20} color={colors.inkSoft} />}
        trailing={<Chevron />}
      />
    </Pressable>
  );
}

const styles = StyleSheet.create({
  row: {
    justifyContent: 'center',
    minHeight: 56,
    paddingHorizontal: 14,
    paddingVertical: 10,
    borderWidth: 1,
    borderRadius: radii.lg,
  },
});
