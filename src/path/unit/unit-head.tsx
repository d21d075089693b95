/*
 * Shows the title of a unit, how far its required blocks are done, and a notice if the unit
 * carries a lock. The tally comes from the list that the caller passes, not from the loaded
 * detail, so results merged in by the caller count at once.
 */
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { formatInteger } from '@/core/formatters';
import type { PathUnit, PathUnitBlock } from '@/services/http/path/path.records';
import { Icon, PageTitle, PathCard, PathPill, ProgressBar, Text } from '@/ui';
import { usePalette } from '@/ui/theme';

export function UnitHead({ detail: { unit, exam }, required }: { detail: PathUnit; required: PathUnitBlock[] }) {
  const { t, i18n } = useTranslation();
  const { skills } = usePalette();
  // With 2 of 3 required blocks done the text says 2 of 3 and the bar gets 0.67. An empty list
  // gives the bar 0, as the division would yield NaN. The bar is hidden from screen readers
  // because the text already says the same.
  const done = required.filter(({ state }) => state === 'done').length;
  const count = required.length;
  return (
    <>
      <PageTitle variant="h2" kicker={unit.topic.title} title={unit.title} gap={2} />
      <View style={styles.progress}>
        <View style={styles.line}>
          {exam?.chosen && required.some(({ layered }) => layered) && (
            <PathPill label={t('unit.layered', { exam: exam.name })} />
          )}
          <Text variant="caption" weight="semibold" tone="muted" style={styles.tally}>
            {t('unit.progress', { done: formatInteger(done, i18n.language), count })}
          </Text>
        </View>
        <View aria-hidden>
          <ProgressBar value={count > 0 ? done / count : 0} height={8} color={skills.solid.fg} />
        </View>
      </View>
      {unit.lock && <LockNotice reason={unit.lock.reason} />}
    </>
  );
}

function LockNotice({ reason }: { reason: 'prereq' | 'stage' }) {
  const { t } = useTranslation();
  const { colors } = usePalette();
  // A missing prerequisite is worded as advice, with the info icon and a single line. The stage
  // reason gets the lock icon and a second line that explains it.
  const isAdvice = reason === 'prereq';
  return (
    <PathCard style={styles.notice}>
      <Icon name={isAdvice ? 'info' : 'lock'} size={20} color={colors.muted} />
      <View accessible accessibilityRole="alert" style={styles.texts}>
        <Text variant="small" weight="bold">
          {t(isAdvice ? 'path.lock.prereq' : 'unit.lockedTitle')}
        </Text>
        {!isAdvice && (
          <Text variant="caption" tone="muted">
            {t(`unit.lock.${reason}`)}
          </Text>
        )}
      </View>
    </PathCard>
  );
}

const styles = StyleSheet.create({
  progress: { gap: 8 },
  line: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: 8 },
  tally: { marginStart: 'auto' },
  notice: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  texts: { flex: 1, minWidth: 0 },
});
