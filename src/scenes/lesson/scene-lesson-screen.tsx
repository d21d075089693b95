import { useTranslation } from 'react-i18next';
import { ActivityIndicator } from 'react-native';
import { useAsync } from '@/core/use-async';
import { services } from '@/services';
import { failureText } from '@/services/failure-text';
import { RetryWarning, Screen } from '@/ui';
import { usePalette } from '@/ui/theme';
import { keepLesson, VocabHeader } from '@/vocab';
import { useGuide } from '@/voice/guide/use-guide';
import { afterSendingActs } from '../unsent-acts';
import { Lesson } from './lesson';

type SceneLessonScreenProps = { id: string; shot: string | null; startAct: string | null };

export function SceneLessonScreen({ id, shot, startAct }: SceneLessonScreenProps) {
  const { t } = useTranslation();
  const { colors } = usePalette();
  const scene = useAsync(() => afterSendingActs(() => services.vocab.scene(id)));
  useGuide('sceneLesson');

  if (scene.status === 'ready') return <Lesson scene={scene.data} shot={shot} startAct={startAct} />;
  return (
    <Screen>
      <VocabHeader onExit={keepLesson} />
      {scene.status === 'loading' ? (
        <ActivityIndicator color={colors.primary} accessibilityLabel={t('common.loading')} />
      ) : (
        <RetryWarning size="sm" message={t(failureText(scene.error, 'loading'))} onRetry={scene.reload} />
      )}
    </Screen>
  );
}
