/*
 * Lists a skill's question types with their percentages, the lowest first, each with a bar. The
 * same `percent` feeds the order, the number and the bar, so they can't disagree.
 */
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import type { WeakArea } from '@/services/http/exam/exam.records';
import { Card, ProgressBar, Text } from '@/ui';
import { percent } from '../../kit/band/band-scale';

export function QuestionTypes({ types }: { types: readonly WeakArea[] }) {
  const { t } = useTranslation();
  // Sorted as a copy, since `sort` works in place and the array belongs to the caller. Types at
  // 80, 40 and 55 come out as 40, 55, 80, and equal ones keep their order. The bar takes a
  // fraction, so 40 is passed to it as 0.4.
  const weakestFirst = [...types].sort((a, b) => percent(a) - percent(b));
  return (
    <Card style={styles.card}>
      <View style={styles.line}>
        <Text weight="bold" style={styles.label}>
          {t('exam.skill.types')}
        </Text>
        <Text variant="caption" tone="muted">
          {t('exam.skill.weakestFirst')}
        </Text>
      </View>
      {weakestFirst.map((type) => (
        <View key={type.id} style={styles.type}>
          <View style={styles.line}>
            <Text variant="small" style={styles.label}>
              {type.label}
            </Text>
            <Text variant="small" weight="semibold" tone="soft">
              {t('exam.percent', { value: percent(type) })}
            </Text>
          </View>
          <ProgressBar value={percent(type) / 100} label={type.label} />
        </View>
      ))}
    </Card>
  );
}

const styles = StyleSheet.create({
  card: { gap: 12 },
  type: { gap: 6 },
  line: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  label: { flex: 1 },
});
