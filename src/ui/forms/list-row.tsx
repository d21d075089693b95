import { StyleSheet, View } from 'react-native';
import { Pressable } from '@/platform/pressable';
import { Icon } from '../icon';
import { Text } from '../text';
import { usePalette } from '../theme';

type ListRowProps = {
  title: string;
  subtitle?: string;
  value?: string;
  onPress?: () => void;
  noChevron?: boolean;
  tone?: 'default' | 'danger';
  divider?: boolean;
};

export function ListRow({
  title,
  subtitle,
  value,
  onPress,
  noChevron = false,
  tone = 'default',
  divider = false,
}: ListRowProps) {
  const { colors } = usePalette();
  const line = divider && { borderBottomWidth: 1, borderBottomColor: colors.lineSoft };
  const content = (
    <>
      <View style={styles.texts}>
        <Text weight="semibold" tone={tone === 'danger' ? 'danger' : 'ink'}>
          {title}
        </Text>
        {subtitle ? (
          <Text variant="caption" tone="muted">
            {subtitle}
          </Text>
        ) : null}
      </View>
      {value ? (
        <Text variant="bodyS" tone="soft" style={styles.value}>
          {value}
        </Text>
      ) : null}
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
      onPress={() => onPress()}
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
  // The title grows into what the value leaves free; a long value must not squeeze it to nothing.
  texts: { flexGrow: 1, flexShrink: 0, flexBasis: '40%' },
  value: { flexShrink: 1, textAlign: 'right' },
});
