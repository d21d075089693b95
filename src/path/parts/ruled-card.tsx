/*
 * Wraps its children in a card, one padded row for each child.
 */
import { Children, type ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { PathCard } from '@/ui';
import { usePalette } from '@/ui/theme';

/** A card of rows with a thin line between each two. */
export function RuledCard({ children }: { children: ReactNode }) {
  // The line belongs to the top of a row, so the first has none. Leave out empty children:
  // Children.map visits null and false too and would still wrap them.
  const { colors } = usePalette();
  return (
    <PathCard padding={2}>
      {Children.map(children, (row, index) => (
        <View style={[styles.row, index > 0 && { borderTopWidth: 1, borderColor: colors.line }]}>{row}</View>
      ))}
    </PathCard>
  );
}

const styles = StyleSheet.create({ row: { marginHorizontal: 12 } });
