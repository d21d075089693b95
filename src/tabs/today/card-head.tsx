/*
 * Lays out the head of a card, where the title takes the free width and wraps there, so a long one
 * cannot push the badge out.
 */
import { StyleSheet, View } from 'react-native';
import { SampleBadge, Text } from '@/ui';

export function CardHead({ title }: { title: string }) {
  return (
    <View style={styles.head}>
      <Text variant="small" weight="semibold" tone="soft" style={styles.title}>
        {title}
      </Text>
      <SampleBadge variant="micro" tone="muted" />
    </View>
  );
}

const styles = StyleSheet.create({
  head: { flexDirection: 'row', alignItems: 'baseline', gap: 8 },
  title: { flex: 1 },
});
