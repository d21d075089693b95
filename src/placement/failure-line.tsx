/*
 * Shows a failure as a centred caption that screen readers announce without interrupting.
 */
import { StyleSheet } from 'react-native';
import { Text } from '@/ui';

export function FailureLine({ children }: { children: string }) {
  return (
    <Text variant="caption" tone="danger" aria-live="polite" style={styles.line}>
      {children}
    </Text>
  );
}

const styles = StyleSheet.create({ line: { textAlign: 'center' } });
