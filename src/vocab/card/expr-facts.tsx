/*
 * Shows the facts about a word as an expression: its group and register as pills, then a line each
 * for the hint, the split sentence and the note. Missing facts are skipped, but the card is drawn
 * regardless.
 */
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import type { VocabWord } from '@/services/http/vocabulary/vocab.records';
import { Card, Pill, Text } from '@/ui';

export function ExprFacts({ word: { expr, exprText } }: { word: VocabWord }) {
  const { t } = useTranslation();
  // A missing fact leaves an empty or undefined entry here, which is filtered out before drawing.
  // The text of a line is also its key.
  const lines = [
    exprText?.registerHint,
    expr?.split && t('vocab.card.exprSplit', { sentence: expr.split }),
    exprText?.note && t('vocab.card.exprNote', { note: exprText.note }),
  ];
  return (
    <Card padding={14} radius="xl" style={styles.card}>
      <View style={styles.pills}>
        {exprText?.group ? <Pill label={exprText.group} /> : null}
        {exprText?.register ? <Pill tone="neutral" label={exprText.register} /> : null}
      </View>
      {lines.filter(Boolean).map((line) => (
        <Text key={line} variant="small" tone="soft">
          {line}
        </Text>
      ))}
    </Card>
  );
}

const styles = StyleSheet.create({ card: { gap: 8 }, pills: { flexDirection: 'row', flexWrap: 'wrap', gap: 6 } });
