/*
 * Turns a graded check into the parts of the result page: the verdict with its three figures, the
 * score for each skill with its change, and the micro skills whose status moved. The parts keep no
 * state and load nothing; the screen hands them the loaded data. Scores arrive as ratios and are
 * rounded to whole percentages by one helper, so the figures on the page agree with each other.
 * The two lists draw nothing when they are empty.
 */
import type { TFunction } from 'i18next';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import type { CheckAttempt, CheckResult } from '@/services/http/path/checks.records';
import { Medal, StatTile, Text } from '@/ui';
import { doneCount } from '../../due/check-schedule';
import { RuledCard } from '../../parts/ruled-card';
import { Section } from '../../parts/section';
import { SkillRow } from '../skill-row';

/**
 * A ratio of 0.846 becomes 85.
 */
const percent = (ratio: number) => Math.round(ratio * 100);

export function ResultHead({ check, result }: { check: CheckAttempt; result: CheckResult }) {
  const { t } = useTranslation();
  // `passed` is compared with false on purpose, as it may be neither true nor false. A false gives
  // "notPassed" for every kind, a true gives "passed" for a stage and "done" for the others, and a
  // check without a verdict gives "done" and keeps its medal.
  const { passed, score, microSkillsChanged } = result;
  const isStage = check.kind === 'stage';
  // The words for a pass name the end-of-stage check.
  const verdict = passed === false ? 'notPassed' : passed && isStage ? 'passed' : 'done';
  const parts = { done: doneCount(check), total: check.sections.length };
  // Counts the changes that end at "solid", whatever status they came from; moves to another
  // status are listed further down but not counted here.
  const newlySolid = microSkillsChanged.filter(({ to }) => to === 'solid').length;
  return (
    <>
      <View style={styles.head}>
        <Medal done={passed !== false} />
        <Text variant="h2" accessibilityRole="header" style={styles.centred}>
          {t(`checks.result.${verdict}`)}
        </Text>
        {isStage && (
          <Text variant="small" tone="muted" style={styles.centred}>
            {t(passed ? 'checks.result.passedNote' : 'checks.result.notPassedNote')}
          </Text>
        )}
      </View>
      <View style={styles.figures}>
        <StatTile value={t('checks.result.percent', { value: percent(score) })} label={t('checks.result.score')} />
        <StatTile value={t('checks.result.fraction', parts)} label={t('checks.result.sections')} />
        <StatTile value={String(newlySolid)} label={t('checks.result.newSolid')} />
      </View>
    </>
  );
}

/** Between the percentages as they are shown, so that the learner's own subtraction comes out the same. */
function changeText(t: TFunction, score: number, previous: number | null) {
  // Null means that there is no earlier score, which differs from an earlier score of 0: that one
  // is compared like any other.
  if (previous === null) return t('checks.result.firstTime');
  // With 0.846 after 0.754 the page shows 85 and the change is 85 - 75 = 10, whereas rounding the
  // difference of 0.092 would give 9.
  const change = percent(score) - percent(previous);
  if (change === 0) return t('checks.result.same');
  // The direction is in the words, so the value goes without its sign: 60 after 72 is "down" by
  // 12.
  return t(change > 0 ? 'checks.result.up' : 'checks.result.down', { value: Math.abs(change) });
}

export function BySkill({ scores }: { scores: CheckResult['bySkill'] }) {
  const { t } = useTranslation();
  // Returns before the heading, which would otherwise stand above an empty card.
  if (scores.length === 0) return null;
  return (
    <View style={styles.group}>
      <Section title={t('checks.result.bySkill')} />
      <RuledCard>
        {scores.map(({ skill, score, previous }) => (
          <SkillRow key={skill} skill={skill}>
            <Text weight="bold">{t('checks.result.percent', { value: percent(score) })}</Text>
            <Text variant="micro" tone="muted">
              {changeText(t, score, previous)}
            </Text>
          </SkillRow>
        ))}
      </RuledCard>
    </View>
  );
}

/**
 * Each row's key joins the id with both statuses, so one micro skill may appear twice with
 * different changes. `accessible` makes the title and its change one element for a screen reader.
 */
export function ChangedSkills({ changes }: { changes: CheckResult['microSkillsChanged'] }) {
  const { t } = useTranslation();
  if (changes.length === 0) return null;
  return (
    <View style={styles.group}>
      <Section title={t('checks.result.changed')} />
      <RuledCard>
        {changes.map(({ id, title, from, to }) => (
          <View key={`${id} ${from} ${to}`} accessible style={styles.change}>
            <Text variant="bodyS" weight="semibold">
              {title}
            </Text>
            <Text variant="caption" weight="semibold" tone={to === 'solid' ? 'ok' : 'muted'}>
              {t('checks.result.statusChange', { from: t(`ui.microStatus.${from}`), to: t(`ui.microStatus.${to}`) })}
            </Text>
          </View>
        ))}
      </RuledCard>
    </View>
  );
}

const styles = StyleSheet.create({
  head: { alignItems: 'center', gap: 8 },
  centred: { textAlign: 'center' },
  figures: { flexDirection: 'row', gap: 8 },
  group: { gap: 8 },
  change: { paddingVertical: 10, gap: 2 },
});
