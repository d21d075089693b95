/*
 * Shows the exam plan of the week: progress, focus skill, what changed, the lessons and a mock
 * test if there is one. The plan is loaded for the given exam and refreshed on focus, so that work
 * done on another screen shows up on return. The texts for reasons and changes come from
 * week-texts, which gives null for codes it doesn't know.
 */
import { router } from 'expo-router';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { useAsync, useRefreshOnFocus } from '@/core/use-async';
import { examHref, SKILL_NAME } from '@/exam';
import { services } from '@/services';
import type { ExamWeekPlan } from '@/services/http/exam/exam-planning.records';
import { BlockRow, PathCard, PathPill, Text } from '@/ui';
import { ExamLessonRow } from '../parts/exam-lesson-row';
import { Section } from '../parts/section';
import { changeText, reasonText, withMinutes } from './week-texts';

export function WeekPlanCard({ exam }: { exam: string }) {
  const { t, i18n } = useTranslation();
  const plan = useAsync(() => services.exam.weekPlan(exam));
  useRefreshOnFocus(plan.refresh);

  // While the plan loads or after a failure the card is simply absent.
  if (plan.status !== 'ready') return null;
  const { items, mock, focusSkill, minutesPerDay, changes } = plan.data;
  // A mock test alone is enough to show the card. The progress then counts 0 of 0, and a note
  // stands in place of the lessons.
  if (items.length === 0 && !mock) return null;
  const progress = t('exam.week.progress', { done: items.filter(({ done }) => done).length, count: items.length });
  const hint = [progress, t('exam.week.perDay', { count: minutesPerDay })].join(t('path.sep'));

  return (
    <View style={styles.plan}>
      <Section title={t('exam.week.title')} hint={hint} />
      {focusSkill && <PathPill icon="flag" label={t('exam.week.focus', { skill: t(SKILL_NAME[focusSkill]) })} />}
      <Changes changes={changes} />
      {items.map(({ itemId, skill, title, minutes, done, reason }) => (
        <ExamLessonRow
          key={itemId}
          exam={exam}
          itemId={itemId}
          skill={skill}
          title={title}
          caption={withMinutes(reasonText(reason, t, i18n.language), minutes, t)}
          state={done ? 'done' : 'todo'}
        />
      ))}
      {items.length === 0 && (
        <Text variant="caption" tone="muted">
          {t('exam.week.empty')}
        </Text>
      )}
      {mock && <MockRow exam={exam} mock={mock} />}
    </View>
  );
}

function Changes({ changes }: Pick<ExamWeekPlan, 'changes'>) {
  const { t, i18n } = useTranslation();
  // A change without a text gives an empty array, which flatMap drops. The set merges equal
  // sentences, so each text can also serve as the key of its line.
  const texts = new Set(changes.flatMap((change) => changeText(change, t, i18n.language) ?? []));
  if (texts.size === 0) return null;
  return (
    <PathCard style={styles.changes}>
      <Text variant="caption" weight="bold" tone="muted">
        {t('exam.week.changesTitle')}
      </Text>
      {[...texts].map((text) => (
        <Text key={text} variant="small">
          {t('exam.week.bullet', { text })}
        </Text>
      ))}
    </PathCard>
  );
}

function MockRow({ exam, mock }: { exam: string; mock: NonNullable<ExamWeekPlan['mock']> }) {
  const { t } = useTranslation();
  const { itemId, title, minutes, state, lastAttemptId } = mock;
  // The unseen state has a text with a number in it, so it passes a count. For the other states
  // the name of the state is part of the key.
  const standing =
    state === 'unseen' ? t('exam.week.mock.unseen', { count: mock.unseen }) : t(`exam.week.mock.${state}`);
  // An attempt in progress is resumed by its id. Without an id, and in every other state, the row
  // leads to the page before the test.
  const href =
    state === 'in_progress' && lastAttemptId
      ? examHref.attempt(exam, lastAttemptId)
      : examHref.pretest(exam, itemId, title, minutes);
  return (
    <BlockRow
      kind="quiz"
      title={t('exam.week.mock.title', { title })}
      caption={withMinutes(standing, minutes, t)}
      state="todo"
      onPress={() => router.navigate(href)}
    />
  );
}

const styles = StyleSheet.create({ plan: { gap: 8 }, changes: { gap: 4 } });
