/*
 * Stacks three finished texts in one card, with the wrong wording struck through above the better
 * one and the reason last.
 */
import { StyleSheet } from 'react-native';
import { Card } from '../card';
import { Text } from '../text';

type FixCardProps = { wrong: string; right: string; why: string };

/** What the learner said or wrote, the better wording, and the reason. */
export function FixCard({ wrong, right, why }: FixCardProps) {
  return (
    <Card style={styles.card}>
      <Text variant="bodyS" tone="danger" style={styles.wrong}>
        {wrong}
      </Text>
      <Text variant="bodyS" weight="bold" tone="ok">
        {right}
      </Text>
      <Text variant="caption" tone="soft">
        {why}
      </Text>
    </Card>
  );
}

/**
 * The line through the wrong words tells them from the right ones even where red and green look
 * alike.
 */
const styles = StyleSheet.create({ card: { gap: 4 }, wrong: { textDecorationLine: 'line-through' } });
