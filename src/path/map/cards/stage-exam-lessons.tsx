/*
 * Shows a card that leads to a stage and tells how many of its exam lessons are done. It loads the
 * stage itself, and again when the screen regains focus, so a lesson finished elsewhere gets
 * counted.
 */
import { router } from 'expo-router';
import { useTranslation } from 'react-i18next';
import { useAsync, useRefreshOnFocus } from '@/core/use-async';
import { services } from '@/services';
import { PATH_ROUTES } from '@/shell/navigation/path-routes';
import { LinkCard } from '../../parts/link-card';

export function StageExamLessons({ stageId, examName }: { stageId: string; examName: string }) {
  const { t } = useTranslation();
  const stage = useAsync(() => services.path.stage(stageId));
  useRefreshOnFocus(stage.refresh);

  // Loading and failure count as no lessons, so the card simply stays away.
  const lessons = stage.status === 'ready' ? stage.data.examLessons : [];
  if (lessons.length === 0) return null;
  const done = lessons.filter(({ state }) => state === 'done').length;
  return (
    <LinkCard
      icon="graduation"
      title={t('path.examLessons')}
      sub={t('path.examLessonsCaption', { exam: examName, done, count: lessons.length })}
      onPress={() => router.navigate(PATH_ROUTES.stage(stageId))}
    />
  );
}
