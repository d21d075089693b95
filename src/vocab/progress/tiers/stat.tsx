/*
 * Provides a tile for one labelled figure and the wrapping row that holds such tiles.
 */
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { Card, Text } from '@/ui';

type StatProps = { label: string; value: string; sub?: string | null; children?: ReactNode };

/**
 * An empty `sub` counts as none. The ternary yields null for it, where `sub && …` would leave a
 * bare string outside a Text.
 */
export function Stat({ label, value, sub, children }: StatProps) {
  return (
    <Card style={styles.tile}>
      <Text variant="micro" weight="bold" tone="muted" style={styles.label}>
        {label}
      </Text>
      <Text variant="h2" style={styles.value}>
        {value}
      </Text>
      {sub ? (
        <Text variant="caption" tone="muted">
          {sub}
        </Text>
      ) : null}
      {children}
    </Card>
  );
}

export const StatRow = ({ children }: { children: ReactNode }) => <View style={styles.row}>{children}</View>;

/**
 * Tiles start at 140 and grow to fill their row: at a width of 360 two fit, each 175 wide with the
 * gap of 10, and a third takes the next row alone.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', flexWrap: 'wrap', gap: 10 },
  tile: { flexGrow: 1, flexBasis: 140, minWidth: 140, gap: 4 },
  label: { textTransform: 'uppercase', letterSpacing: 0.6 },
  value: { fontVariant: ['tabular-nums'] },
});
