/*
 * Shows an overline title that screen readers announce as a header, with an optional hint below.
 */
import { StyleSheet, View } from 'react-native';
import { Text } from '@/ui';

/** The header of a group of rows or cards. */
export function Section({ title, hint }: { title: string; hint?: string }) {
  // An empty hint gives null and not a bare string, which can't stand in a View.
  return (
    <View style={styles.section}>
      <Text variant="overline" tone="muted" accessibilityRole="header">
        {title}
      </Text>
      {hint ? (
        <Text variant="caption" tone="muted">
          {hint}
        </Text>
      ) : null}
    </View>
  );
}

const styles = StyleSheet.create({ section: { gap: 2 } });
