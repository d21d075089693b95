/*
 * Stacks a step's title, marked as a heading for screen readers, above a muted text that may be a
 * React node and not just a string.
 */
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { Text } from '@/ui';

/** What a step asks, and why. */
export function StepTitle({ title, sub }: { title: string; sub: ReactNode }) {
  return (
    <View style={styles.title}>
      <Text variant="title" accessibilityRole="header">
        {title}
      </Text>
      <Text tone="muted">{sub}</Text>
    </View>
  );
}

const styles = StyleSheet.create({ title: { gap: 8 } });
