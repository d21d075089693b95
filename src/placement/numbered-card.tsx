import { StyleSheet, View } from 'react-native';
import { Card, Text } from '@/ui';
import { usePalette } from '@/ui/theme';

type Row = { text: string; colors?: { fg: string; bg: string } };

export function NumberedCard({ title, rows }: { title: string; rows: readonly Row[] }) {
  const palette = usePalette().colors;
  const usual = { fg: palette.primaryInk, bg: palette.primarySoft };
  return (
    <Card style={styles.card}>
      <Text weight="bold">{title}</Text>
      {rows.map(({ text, colors = usual }, place) => (
        // biome-ignore lint/suspicious/noArrayIndexKey: a row is its number.
        <View key={place} style={styles.row}>
          <View style={[styles.badge, { backgroundColor: colors.bg }]}>
            <Text variant="caption" weight="bold" style={{ color: colors.fg }}>
              {place + 1}
            </Text>
          </View>
          <Text variant="bodyS" style={styles.text}>
            {text}
          </Text>
        </View>
      ))}
    </Card>
  );
}

const styles = StyleSheet.create({
  card: { gap: 12 },
  row: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  badge: { width: 28, height: 28, borderRadius: 14, alignItems: 'center', justifyContent: 'center' },
  text: { flex: 1 },
});
