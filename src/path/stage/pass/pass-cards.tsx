/*
 * Holds the three cards of the pass screen: the tally of solid skills, the list of those not yet
 * solid, and the standing of the check. The first two read the same pass model, so their numbers
 * agree. Whether the stage is passed comes in separately, because a stage can be passed while its
 * tally now falls short.
 */
import { router } from 'expo-router';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { PATH_ROUTES } from '@/shell/navigation/path-routes';
import { IconTile, MicroSkillRow, PathCard, ProgressBar, Text } from '@/ui';
import { usePalette } from '@/ui/theme';
import { stageRatio } from '../../map/path-model';
import { RuledCard } from '../../parts/ruled-card';
import { Section } from '../../parts/section';
import type { StagePassModel } from './pass-model';

/**
 * The line under the bar has three outcomes: enough is solid, some are still needed, or nothing at
 * all for a passed stage that falls short now.
 */
export function SolidCard({ model, isPassed }: { model: StagePassModel; isPassed: boolean }) {
  const { t } = useTranslation();
  const { skills } = usePalette();
  const { solid, total, enough } = model;
  // The ratio is a fraction, so 0.7 is told as 70.
  const percent = Math.round(model.passRatio * 100);
  const label = t('checks.stagePass.solidLabel');
  return (
    <PathCard style={styles.group}>
      <Text variant="overline" tone="muted">
        {label}
      </Text>
      <Text variant="title" accessibilityRole="header">
        {t('checks.stagePass.fraction', { solid, total })}
      </Text>
      <ProgressBar value={stageRatio(model)} max={total} height={8} color={skills.solid.fg} label={label} />
      {/* A stage that lies behind asks for nothing more, whatever has faded since. */}
      {(enough || !isPassed) && (
        <Text variant="small" tone="soft">
          {enough
            ? t('checks.stagePass.enough', { percent })
            : t('checks.stagePass.need', { percent, count: model.needed })}
        </Text>
      )}
    </PathCard>
  );
}

/**
 * The model has already sorted and cut the list, so the rows keep its order. With 8 skills not
 * solid and its default limit of 6, six rows appear and the line below counts 2 more. A skill
 * without attempts says so instead of showing a mastery of 0%.
 */
export function NotSolidList({ model: { missing, more } }: { model: StagePassModel }) {
  const { t } = useTranslation();
  if (missing.length === 0) return null;
  return (
    <View style={styles.group}>
      <Section title={t('checks.stagePass.notSolid')} />
      <RuledCard>
        {missing.map(({ id, title, status, mastery, attempts }) => (
          <MicroSkillRow
            key={id}
            title={title}
            status={status}
            statusLabel={t(`ui.microStatus.${status}`)}
            mastery={mastery}
            caption={
              attempts > 0
                ? t('checks.stagePass.attempts', { count: attempts, mastery: Math.round(mastery * 100) })
                : t('checks.stagePass.notTried')
            }
            onPress={() => router.navigate(PATH_ROUTES.practice(id))}
          />
        ))}
      </RuledCard>
      {more > 0 && (
        <Text variant="caption" tone="muted">
          {t('checks.stagePass.more', { count: more })}
        </Text>
      )}
    </View>
  );
}

/**
 * Here isPassed speaks of the check and isStagePassed of the stage. The two differ when a real
 * exam score led past the stage.
 */
export function CheckCard({ isPassed, isStagePassed }: { isPassed: boolean; isStagePassed: boolean }) {
  const { t } = useTranslation();
  const { colors } = usePalette();
  // The check is asked first, since a stage passed by its check is also passed as a stage and
  // would otherwise be put down to a score.
  const standing = isPassed ? 'checkPassed' : isStagePassed ? 'passedByScore' : 'checkBody';
  return (
    <PathCard style={styles.check}>
      {isPassed ? <IconTile icon="check" /> : <IconTile icon="flag" pair={{ fg: colors.muted, bg: colors.track }} />}
      <View style={styles.texts}>
        <Text variant="bodyS" weight="bold">
          {t('checks.stagePass.checkTitle')}
        </Text>
        <Text variant="caption" tone="muted">
          {t(`checks.stagePass.${standing}`)}
        </Text>
      </View>
    </PathCard>
  );
}

const styles = StyleSheet.create({
  group: { gap: 8 },
  check: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  texts: { flex: 1, minWidth: 0 },
});
