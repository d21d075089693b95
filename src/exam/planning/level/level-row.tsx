/*
 * Draws one level check as a radio button: a head line with band, pills and duration, then a hint
 * and the last result where they exist. The row does not remember whether it is selected; it gets
 * that as a prop and reports presses to its parent. The texts are built before the markup because
 * both the screen and the spoken label use them.
 */
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { Pressable } from '@/platform/pressable';
import type { DiagnosticTest } from '@/services/http/exam/exam.records';
import { Pill, Text } from '@/ui';
import { choiceFrame } from '@/ui/forms/choice-frame';
import { radii, usePalette } from '@/ui/theme';
import { useBandTexts } from '../../kit/band/use-band-texts';

type LevelRowProps = { test: DiagnosticTest; selected: boolean; onPress: () => void };

export function LevelRow({ test, selected, onPress }: LevelRowProps) {
  const { t } = useTranslation();
  const { colors } = usePalette();
  const { band, mark } = useBandTexts();
  const { inProgress, lastBand, hint } = test;
  const title = t('exam.level.band', { band: band(test.band) });
  // Without a test in progress this keeps the empty value of inProgress itself, so later uses
  // check for truth before showing it.
  const progress =
    inProgress && t('exam.level.inProgress', { done: inProgress.sectionsDone, total: inProgress.sectionsTotal });
  // Checked against null so that a last band of 0 still gets its line.
  const last =
    lastBand === null
      ? null
      : t('exam.level.last', { band: mark(lastBand, test.lastBandCapped, test.lastBandFloored) });

  // Missing parts are filtered out before joining. A row with just a title and a last result is
  // read as those two sentences, with no stray full stops between them.
  return (
    <Pressable
      accessibilityRole="radio"
      accessibilityLabel={[title, progress, hint, last].filter(Boolean).join('. ')}
      accessibilityState={{ selected }}
      onPress={() => onPress()}
      style={[styles.row, choiceFrame(selected, colors, 1), { padding: selected ? 13 : 14 }]}
    >
      <View style={styles.head}>
        <Text weight="bold">{title}</Text>
        {test.recommended && <Pill label={t('exam.level.recommended')} tone="neutral" />}
        {test.done && <Pill label={t('exam.level.done')} tone="neutral" />}
        {progress ? <Pill label={progress} tone="warn" /> : null}
        <Text variant="caption" tone="muted" style={styles.minutes}>
          {t('exam.level.minutes', { count: test.minutes })}
        </Text>
      </View>
      {hint ? (
        <Text variant="small" tone="soft">
          {hint}
        </Text>
      ) : null}
      {last ? (
        <Text variant="small" weight="semibold" tone="soft">
          {last}
        </Text>
      ) : null}
    </Pressable>
  );
}

/**
 * The automatic margin takes up the free space and moves the minutes to the end of their line. As
 * a start margin it also follows right-to-left layouts.
 */
const styles = StyleSheet.create({
  row: { gap: 4, borderRadius: radii.lg },
  head: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', columnGap: 8, rowGap: 4 },
  minutes: { marginStart: 'auto' },
});
