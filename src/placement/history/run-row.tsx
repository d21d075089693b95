/*
 * Shows one placement run as a row: date and test, the scores, and a pill for a rise or an early
 * exit. The caller says whether the row is the first or the last, which decides the rounded
 * corners and the closing border.
 */
import type { TFunction } from 'i18next';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { formatInteger, formatShortDate } from '@/core/formatters';
import type { CefrLevel } from '@/services';
import type { PlacementRun } from '@/services/http/placement/placement.records';
import { Pill, Text } from '@/ui';
import { radii, usePalette } from '@/ui/theme';

type RunRowProps = { run: PlacementRun; roseTo: CefrLevel | null; isFirst: boolean; isLast: boolean };

/** Together the rows look like one card. */
export function RunRow({ run, roseTo, isFirst, isLast }: RunRowProps) {
  const { t, i18n } = useTranslation();
  const { colors } = usePalette();
  // A skipped run, or one without a test level, is named by its kind. Null is handled before the
  // fallback, so `|| 1` acts on level 0, which gets the name of test 1.
  const test =
    run.kind === 'skipped' || run.testLevel === null
      ? t(`placementV2.history.kind.${run.kind}`)
      : t(`placementV2.history.test.${run.testLevel || 1}`);
  const frame = { backgroundColor: colors.surface, borderColor: colors.line };
  // There is room for one pill, and a rise goes before an early exit.
  return (
    <View style={[styles.row, frame, isFirst && styles.first, isLast && styles.last]}>
      <View style={styles.texts}>
        <Text variant="bodyS" weight="semibold">
          {t('placementV2.history.rowTitle', { date: formatShortDate(run.at, i18n.language), test })}
        </Text>
        <Text variant="caption" tone="muted">
          {scoresOf(run, t, i18n.language)}
        </Text>
      </View>
      <View>
        {roseTo && <Pill tone="ok" label={t('placementV2.history.up', { level: roseTo })} />}
        {!roseTo && run.earlyExit && <Pill tone="neutral" label={t('placementV2.history.earlyExit')} />}
      </View>
    </View>
  );
}

/**
 * A skipped run has no scores to show, just the level if there is one. In the others a missing
 * skill reads as not measured.
 */
function scoresOf({ kind, level, listening, speaking, vocabEst }: PlacementRun, t: TFunction, language: string) {
  if (kind === 'skipped') {
    if (level === null) return t('placementV2.history.skippedNoLevel');
    return t('placementV2.history.skippedLine', { level: t(`placementV2.levelName.${level}`) });
  }
  const notMeasured = t('placementV2.result.notMeasured');
  const levels = { listening: listening ?? notMeasured, speaking: speaking ?? notMeasured };
  // Compared with null, so that an estimate of 0 words is still shown.
  if (vocabEst === null) return t('placementV2.history.scores', levels);
  return t('placementV2.history.scoresVocab', { ...levels, vocab: formatInteger(vocabEst, language) });
}

/**
 * Rows leave out their bottom border because the top border of the next one already draws that
 * line; the last row adds it back. A single run is both first and last and so gets all four round
 * corners.
 */
const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    paddingHorizontal: 16,
    paddingVertical: 12,
    borderWidth: 1,
    borderBottomWidth: 0,
  },
  first: { borderTopLeftRadius: radii['2xl'], borderTopRightRadius: radii['2xl'] },
  last: { borderBottomWidth: 1, borderBottomLeftRadius: radii['2xl'], borderBottomRightRadius: radii['2xl'] },
  texts: { flex: 1, gap: 2 },
});
