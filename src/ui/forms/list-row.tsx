/*
 * Draws one row of a list: a title with an optional value beside it, an optional subtitle below,
 * and a chevron when the row can be pressed. The body is built once as `content` and then placed
 * either in a plain view or in a pressable, so both kinds of row look alike. Whether `onPress` is
 * given decides between the two.
 */
import { StyleSheet, View } from 'react-native';
import { Pressable } from '@/platform/pressable';
import { Icon } from '../icon';
import { Text } from '../text';
import { usePalette } from '../theme';

type ListRowProps = {
  title: string;
  subtitle?: string;
  /**
   * An empty string counts as absent here, as it does for `subtitle`: no text is drawn for it.
   */
  value?: string;
  onPress?: () => void;
  /**
   * Matters only together with `onPress`, since a row without it has no chevron anyway.
   */
  noChevron?: boolean;
  tone?: 'default' | 'danger';
  divider?: boolean;
  /**
   * The plain row ignores this; only the pressable one is dimmed and blocked by it.
   */
  disabled?: boolean;
};

export function ListRow({
  title,
  subtitle,
  value,
  onPress,
  noChevron = false,
  tone = 'default',
  divider = false,
  disabled = false,
}: ListRowProps) {
  const { colors } = usePalette();
  // Without `divider` this is false, which React Native skips in a style array, so the row simply
  // has no border.
  const line = divider && { borderBottomWidth: 1, borderBottomColor: colors.lineSoft };
  const content = (
    <>
      <View style={styles.texts}>
        <View style={styles.titleLine}>
          <Text weight="semibold" tone={tone === 'danger' ? 'danger' : 'ink'} style={styles.text}>
            {title}
          </Text>
          {value ? (
            <Text variant="bodyS" tone="soft" style={styles.text}>
              {value}
            </Text>
          ) : null}
        </View>
        {subtitle ? (
          <Text variant="caption" tone="muted">
            {subtitle}
          </Text>
        ) : null}
      </View>
      {onPress && !noChevron && <Icon name="chevronRight" size={20} color={colors.faint} />}
    </>
  );

  if (!onPress) return <View style={[styles.row, line]}>{content}</View>;
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={title}
      accessibilityHint={subtitle}
      accessibilityValue={value ? { text: value } : undefined}
      accessibilityState={{ disabled }}
      disabled={disabled}
      onPress={() => onPress()}
      style={disabled && styles.disabled}
    >
      {({ pressed }) => <View style={[styles.row, line, { opacity: pressed ? 0.7 : 1 }]}>{content}</View>}
    </Pressable>
  );
}

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    minHeight: 52,
    paddingHorizontal: 16,
    paddingVertical: 8,
  },
  disabled: { opacity: 0.5 },
  texts: { flex: 1 },
  // A value that has no room beside the title goes below it: squeezed, either would break in the middle of a word.
  titleLine: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    justifyContent: 'space-between',
    columnGap: 12,
  },
  text: { maxWidth: '100%' },
});
