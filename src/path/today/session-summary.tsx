/*
 * Shows the card that closes the day: blocks done and words reviewed in one line, minutes for each
 * practised skill, the micro skills whose status changed, and what comes next. The two groups in
 * the middle vanish when they are empty, while the first line and the closing part stay. It reads
 * nothing but the summary it is given.
 */
import { router } from 'expo-router';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import type { TodaySummary } from '@/services/http/path/path.records';
import { PATH_ROUTES } from '@/shell/navigation/path-routes';
import { PathButton, PathCard, SkillChip, Text } from '@/ui';
import { Section } from '../parts/section';
import { reasonText } from './step-texts';

/**
 * Sets the order of the chips. Each name is also the key into minutesBySkill and the end of a
 * translation key, so a new one needs both.
 */
const SKILLS = ['listening', 'speaking', 'reading', 'writing'] as const;

export function SessionSummary({ summary }: { summary: TodaySummary }) {
  const { t } = useTranslation();
  const { minutesBySkill, microSkillsChanged } = summary;
  // Skills at 0 minutes get no chip: listening 12, speaking 0, reading 5 and writing 0 leave two,
  // in that order.
  const practised = SKILLS.filter((skill) => minutesBySkill[skill] > 0);
  return (
    <PathCard style={styles.card}>
      <Section title={t('todaySession.summary.title')} />
      <Text variant="bodyS" weight="semibold">
        {t('todaySession.summary.line', {
          blocks: t('todaySession.summary.blocks', { count: summary.blocksDone }),
          words: t('todaySession.summary.words', { count: summary.wordsReviewed }),
        })}
      </Text>
      {practised.length > 0 && (
        <View style={styles.chips}>
          {practised.map((skill) => (
            <SkillChip
              key={skill}
              skill={skill}
              label={t(`ui.skill.${skill}`)}
              value={t('units.minutes', { count: minutesBySkill[skill] })}
            />
          ))}
        </View>
      )}
      {microSkillsChanged.length > 0 && (
        <View style={styles.group}>
          <Caption text={t('todaySession.summary.changed')} />
          {microSkillsChanged.map(({ id, title, from, to }) => (
            <Text key={`${id}/${to}`} variant="small">
              {t('todaySession.summary.changedRow', {
                title,
                from: t(`ui.microStatus.${from}`),
                to: t(`ui.microStatus.${to}`),
              })}
            </Text>
          ))}
        </View>
      )}
      <NextTime next={summary.next} />
    </PathCard>
  );
}

function NextTime({ next }: Pick<TodaySummary, 'next'>) {
  const { t } = useTranslation();
  // Covers both a missing next and a next without a unit; there is nothing to open then, so a
  // muted line stands in for the button.
  if (!next?.unit) {
    return (
      <Text variant="small" tone="muted">
        {t('todaySession.summary.comeBack')}
      </Text>
    );
  }
  const { id, title } = next.unit;
  // reasonText gives '' for a code it doesn't know; the filter drops it before the join, so the
  // title isn't followed by a lone separator.
  return (
    <>
      <View style={styles.group}>
        <Caption text={t('todaySession.summary.next')} />
        <Text variant="small">{[title, reasonText(next.reason, t)].filter(Boolean).join(t('todaySession.sep'))}</Text>
      </View>
      <PathButton
        variant="secondary"
        label={t('todaySession.summary.openNext', { title })}
        onPress={() => router.navigate(PATH_ROUTES.unit(id))}
      />
    </>
  );
}

function Caption({ text }: { text: string }) {
  return (
    <Text variant="caption" weight="bold" tone="muted">
      {text}
    </Text>
  );
}

const styles = StyleSheet.create({
  card: { gap: 12 },
  chips: { flexDirection: 'row', flexWrap: 'wrap', gap: 6 },
  group: { gap: 2 },
});
