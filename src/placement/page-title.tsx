import { StyleSheet, View } from 'react-native';
import { Text } from '@/ui';

export function PageTitle({ kicker, title, sub }: { kicker?: string; title: string; sub?: string }) {
  return (
    <View style={styles.lines}>
      {kicker ? (
        <Text variant="overline" tone="muted">
          {kicker}
        </Text>
      ) : null}
      <Text variant="title" accessibilityRole="header">
        {title}
      </Text>
      {sub ? <Text tone="muted">{sub}</Text> : null}
    </View>
  );
}

const styles = StyleSheet.create({ lines: { gap: 6 } });
