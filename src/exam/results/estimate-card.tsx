import type { ReactNode } from 'react';
import { StyleSheet } from 'react-native';
import { Card, Text } from '@/ui';

type EstimateCardProps = {
  caption: string;
  value: string | null;
  /** Stands in for a value that isn't known. */
  missing?: string;
  children?: ReactNode;
};

/** A band or a score in large figures, with what there is to say about it below. */
export function EstimateCard({ caption, value, missing, children }: EstimateCardProps) {
  return (
    <Card style={styles.card}>
      <Text variant="caption" weight="semibold" tone="muted">
        {caption}
      </Text>
      {value === null ? (
        <Text variant="bodyS" tone="muted">
          {missing}
        </Text>
      ) : (
        <Text variant="display" style={styles.figures}>
          {value}
        </Text>
      )}
      {children}
    </Card>
  );
}

const styles = StyleSheet.create({ card: { gap: 6 }, figures: { fontVariant: ['tabular-nums'] } });
