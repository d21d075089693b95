/*
 * Makes a whole card act as one button, with a row for its head and the remaining content stacked
 * below, and dims it while it is pressed.
 */
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { Pressable } from '@/platform/pressable';
import { Card } from '@/ui';
import { radii } from '@/ui/theme';

type PressableCardProps = {
  /** For screen readers, in place of what the card shows. */
  label?: string;
  /** The card's first row. */
  head: ReactNode;
  children: ReactNode;
  onPress: () => void;
};

/**
 * The handler is wrapped so that the caller's onPress receives no press event. Without a label,
 * the spoken name is left to the text inside the card.
 */
export function PressableCard({ label, head, children, onPress }: PressableCardProps) {
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={label}
      onPress={() => onPress()}
      style={({ pressed }) => [styles.button, { opacity: pressed ? 0.85 : 1 }]}
    >
      <Card padding={14} radius="xl" style={styles.card}>
        <View style={styles.head}>{head}</View>
        {children}
      </Card>
    </Pressable>
  );
}

const styles = StyleSheet.create({
  button: { borderRadius: radii.xl },
  card: { gap: 8 },
  head: { flexDirection: 'row', alignItems: 'center', gap: 8 },
});
