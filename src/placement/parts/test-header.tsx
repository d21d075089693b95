/*
 * Draws the top row of a test part: the way out, the progress, the mode and the skip button, with
 * a line for the place among the parts below it. Parts that count questions go through the second
 * component, which works out the progress and its label; a part without a count passes its own.
 */
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { readAsOne } from '@/platform/accessibility/read-as-one';
import { Pressable } from '@/platform/pressable';
import { IconButton, ModeChip, ProgressBar, Text } from '@/ui';
import { touch } from '@/ui/theme';
import type { PartActions } from './part';

/**
 * `progress` is a share from 0 to 1. `onDone` is left out, since a header can leave or skip a part
 * but not finish it.
 */
type TestHeaderProps = Omit<PartActions, 'onDone'> & { progress: number; progressLabel: string };

export function TestHeader({ progress, progressLabel, part, onExit, onSkip }: TestHeaderProps) {
  const { t } = useTranslation();
  return (
    <View>
      <View style={styles.row}>
        <IconButton icon="close" label={t('placementV2.exit')} onPress={onExit} style={styles.exit} />
        <View style={styles.bar}>
          <ProgressBar value={progress} height={8} label={progressLabel} />
        </View>
        <ModeChip mode="kiemtra" />
        <Pressable
          accessibilityRole="button"
          accessibilityLabel={t('placementV2.skipA11y')}
          hitSlop={8}
          onPress={() => onSkip()}
          style={styles.skip}
        >
          <Text variant="small" weight="semibold" tone="muted">
            {t('placementV2.skip')}
          </Text>
        </Pressable>
      </View>
      {part && part.total > 1 && (
        <View {...readAsOne(t('placementV2.partLabel', { part: part.n, total: part.total }))}>
          <Text variant="caption" weight="semibold" tone="muted">
            {t('placementV2.part', { part: part.n, total: part.total })}
          </Text>
        </View>
      )}
    </View>
  );
}

/** The header of a part that counts its questions; `n` is the current one, from 1. */
export function QuestionHeader({ n, total, ...actions }: Omit<PartActions, 'onDone'> & { n: number; total: number }) {
  const { t } = useTranslation();
  const label = t('placementV2.progressLabel', { n, total });
  // The third of 12 questions gives 0.25, and the last gives 1 while it is still open. The lower
  // bound of 1 avoids a division by zero when there are no questions.
  return <TestHeader {...actions} progress={n / Math.max(1, total)} progressLabel={label} />;
}

/**
 * The exit button's margin of -10 takes back the row's gap of 10 before the bar and moves the
 * button 10 outwards on the other side.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 10 },
  exit: { marginHorizontal: -10 },
  bar: { flex: 1 },
  skip: { minHeight: touch.min, justifyContent: 'center' },
});
