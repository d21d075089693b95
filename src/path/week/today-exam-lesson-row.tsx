/*
 * Shows today's exam lesson under its own heading, as the current row and still to do.
 */
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import type { TodayExamLesson } from '@/services/http/path/path.records';
import { ExamLessonRow } from '../parts/exam-lesson-row';
import { Section } from '../parts/section';
import { reasonText, withMinutes } from './week-texts';

/**
 * Reason and minutes are taken out because they become the caption; the remaining fields go to the
 * row as its props.
 */
export function TodayExamLessonRow({ lesson: { reason, minutes, ...lesson } }: { lesson: TodayExamLesson }) {
  const { t, i18n } = useTranslation();
  const caption = withMinutes(reasonText(reason, t, i18n.language), minutes, t);
  return (
    <View style={styles.group}>
      <Section title={t('exam.week.today.title')} />
      <ExamLessonRow {...lesson} caption={caption} state="todo" current />
    </View>
  );
}

const styles = StyleSheet.create({ group: { gap: 6 } });
