import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { formatInteger } from '@/core/formatters';
import { readAsOne } from '@/platform/accessibility/read-as-one';
import type { PlacementOutcome } from '@/services/http/placement/placement.records';
import { Card, Text } from '@/ui';
import { usePalette } from '@/ui/theme';

const TONES = { higher: 'ok', lower: 'danger', same: 'ink', first: 'ink' } as const;

const MEASURES = ['listening', 'speaking', 'vocabEst'] as const;

/** Whether there is a last time to compare with: "same" says nothing of what was measured only once. */
export function isCompared({ change, previous, ...now }: PlacementOutcome) {
  if (change !== 'same') return change !== 'first';
  return MEASURES.some((measure) => previous !== null && previous[measure] !== null && now[measure] !== null);
}

export function Comparison({ outcome: { previous, change, ...now } }: { outcome: PlacementOutcome }) {
  const { t, i18n } = useTranslation();
  const notMeasured = t('placementV2.result.notMeasured');
  const words = (count: number | null = null) =>
    count === null ? null : t('placementV2.result.vocabValue', { value: formatInteger(count, i18n.language) });
  const rows = [
    [t('placementV2.result.listening'), previous?.listening, now.listening],
    [t('placementV2.result.speaking'), previous?.speaking, now.speaking],
    [t('placementV2.result.vocab'), words(previous?.vocabEst), words(now.vocabEst)],
  ];
  return (
    <Card style={styles.table}>
      <View aria-hidden style={styles.row}>
        <View style={styles.label} />
        {(['before', 'now'] as const).map((column) => (
          <Text key={column} variant="caption" weight="semibold" tone="muted" style={styles.cell}>
            {t(`placementV2.retake.${column}`)}
          </Text>
        ))}
      </View>
      {rows.map(([label, before, after]) => (
        <View
          key={label}
          {...readAsOne(`${label}: ${before ?? notMeasured} → ${after ?? notMeasured}`)}
          style={styles.row}
        >
          <Text variant="small" weight="semibold" style={styles.label}>
            {label}
          </Text>
          <Text variant="small" tone="muted" style={styles.cell}>
            {before ?? notMeasured}
          </Text>
          <Text variant="small" weight="bold" tone={TONES[change]} style={styles.cell}>
            {after ?? notMeasured}
          </Text>
        </View>
      ))}
    </Card>
  );
}

export function Verdict({ outcome: { change, applied } }: { outcome: PlacementOutcome }) {
  const { t } = useTranslation();
  const { colors } = usePalette();
  const held = { fill: colors.primarySoft, tone: 'primary', title: 'titleSame', body: 'sameBody' } as const;
  const { fill, tone, title, body } = (
    {
      higher: { fill: colors.okBg, tone: 'ok', title: 'upTitle', body: applied ? 'upDone' : 'upBody' },
      lower: { fill: colors.warnBg, tone: 'warn', title: 'downTitle', body: 'downBody' },
      same: held,
      first: held,
    } as const
  )[change];
  return (
    <Card tone="soft" aria-live="polite" style={[styles.verdict, { backgroundColor: fill }]}>
      <Text weight="bold" tone={tone}>
        {t(`placementV2.retake.${title}`)}
      </Text>
      <Text variant="small" tone={tone}>
        {t(`placementV2.retake.${body}`)}
      </Text>
    </Card>
  );
}

const styles = StyleSheet.create({
  table: { gap: 12 },
  row: { flexDirection: 'row', alignItems: 'center', gap: 4 },
  label: { flex: 1.15 },
  cell: { flex: 1, textAlign: 'center' },
  verdict: { gap: 4 },
});
