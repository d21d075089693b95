/*
 * Shows one exam lesson as a BlockRow that opens the lesson when pressed.
 */
import { router } from 'expo-router';
import { examHref } from '@/exam';
import type { PathSkill } from '@/services/constants';
import { BlockRow } from '@/ui';
import { LESSON_KIND } from '../stage/exam-stage-rules';

type ExamLessonRowProps = {
  exam: string;
  itemId: string;
  skill: PathSkill;
  title: string;
  caption: string;
  state: 'todo' | 'done';
  current?: boolean;
};

/**
 * The two ids go into the link alone. The rest is spread first, so the kind looked up from the
 * skill and the press handler can't be overridden by it.
 */
export function ExamLessonRow({ exam, itemId, ...row }: ExamLessonRowProps) {
  return (
    <BlockRow {...row} kind={LESSON_KIND[row.skill]} onPress={() => router.navigate(examHref.lesson(exam, itemId))} />
  );
}
