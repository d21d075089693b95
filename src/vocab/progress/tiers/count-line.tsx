/*
 * Lays out a title and its count on one line that can wrap, for lists where names and figures vary
 * in length.
 */
import { StyleSheet, View } from 'react-native';
import { Text } from '@/ui';

type CountLineProps = { title: string; weight?: 'bold' | 'semibold'; count: string; isMuted?: boolean };

/** A name with its figures at the right, or below it where both don't fit. */
export function CountLine({ title, weight = 'bold', count, isMuted = false }: CountLineProps) {
  return (
    <View style={styles.line}>
      <Text weight={weight} style={styles.title}>
        {title}
      </Text>
      <Text variant="small" tone={isMuted ? 'muted' : 'ink'} style={styles.count}>
        {count}
      </Text>
    </View>
  );
}

/**
 * The growing title pushes the count to the right edge. Both may shrink, so a text wider than the
 * whole line wraps within it.
 */
const styles = StyleSheet.create({
  line: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'baseline', columnGap: 12 },
  title: { flexGrow: 1, flexShrink: 1 },
  count: { flexShrink: 1, fontVariant: ['tabular-nums'] },
});
