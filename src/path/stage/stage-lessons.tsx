/*
 * Turns lessons into rows that link to their exam, and marks at most the one whose id is given as
 * current.
 */
import { useTranslation } from 'react-i18next';
import type { StageLesson } from '@/services/http/path/path.records';
import { ExamLessonRow } from '../parts/exam-lesson-row';

/**
 * Without a currentId no row is marked.
 */
type StageLessonsProps = { exam: string; lessons: StageLesson[]; currentId?: string };

export function StageLessons({ exam, lessons, currentId }: StageLessonsProps) {
  const { t } = useTranslation();
  // The rows come without a wrapper, so the parent sets the gaps between them.
  return lessons.map(({ id, skill, title, minutes, state }) => (
    <ExamLessonRow
      key={id}
      exam={exam}
      itemId={id}
      skill={skill}
      title={title}
      caption={t('examStage.lessonCaption', {
        skill: t(`ui.skill.${skill}`),
        minutes: t('units.minutes', { count: minutes }),
      })}
      state={state}
      current={id === currentId}
    />
  ));
}
