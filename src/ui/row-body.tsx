import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { Icon } from './icon';
import { Text } from './text';
import { usePalette } from './theme';

type RowBodyProps = {
  title: string;
  caption?: string;
  size?: 'bodyS' | 'small';
  weight?: 'semibold' | 'bold';
  captionSize?: 'caption' | 'micro';
  leading?: ReactNode;
  trailing?: ReactNode;
  /** Below the caption. */
  children?: ReactNode;
};

/** What a row holds: a title over a caption, and what stands before and after them. Its frame and its press lie around it. */
export function RowBody({
  title,
  caption,
  size = 'bodyS',
  weight = 'bold',
  captionSize = 'caption',
  leading,
  trailing,
  children,
}: RowBodyProps) {
  return (
    <View style={styles.row}>
      {leading}
      <View style={styles.texts}>
        <Text variant={size} weight={weight}>
          {title}
        </Text>
        {caption ? (
          <Text variant={captionSize} tone="muted">
            {caption}
          </Text>
        ) : null}
        {children}
      </View>
      {trailing}
    </View>
  );
}

/** Says that a row leads somewhere. */
export const Chevron = () => <Icon name="chevronRight" size={20} color={usePalette().colors.faint} />;

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  texts: { flex: 1, minWidth: 0, gap: 1 },
});
