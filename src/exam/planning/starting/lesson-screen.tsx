/*
 * Teaches the strategy for a task in numbered steps and then starts an attempt at it. The lesson
 * is loaded by the item from the route; title, length and start controls appear when it is ready,
 * while `LoadGate` covers the time before and a failure. Once an attempt exists, its screen takes
 * the place of this one.
 */
import { useRouter } from 'expo-router';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { useAsync } from '@/core/use-async';
import { services } from '@/services';
import type { ExamLesson } from '@/services/http/exam/exam.records';
import { useGoBack } from '@/shell/navigation/go-back';
import { Card, Screen, Text } from '@/ui';
import { useGuide } from '@/voice/guide/use-guide';
import { examHref } from '../../exam-href';
import { ExamHeader } from '../../kit/exam-header';
import { LoadGate } from '../../kit/load-gate';
import { NumberBadge } from '../../kit/number-badge';
import { StartControls } from '../../runner/starting/start-controls';
import { useStartAttempt } from '../../runner/starting/use-start-attempt';

/** The strategy for one kind of task, and then the task. */
export function ExamLessonScreen({ exam, item }: { exam: string; item: string }) {
  const { t } = useTranslation();
  useGuide('examLesson');
  const router = useRouter();
  const goBack = useGoBack(examHref.hub(exam));
  const load = useAsync(() => services.exam.lesson(exam, item));
  // Null while loading and after a failure, which is what keeps the start controls away until
  // there is a lesson to start.
  const lesson = load.status === 'ready' ? load.data : null;
  // A hook has to run at each render, even before the lesson is there, so the route's item fills
  // in until then. `replace` takes this screen out of the history: going back from the attempt
  // doesn't land on the strategy again.
  const starter = useStartAttempt(exam, lesson?.itemId ?? item, ({ id }) => router.replace(examHref.attempt(exam, id)));

  return (
    <Screen spacing={12} followsEnd={starter.hasNews}>
      <ExamHeader
        title={lesson?.title ?? ''}
        sub={lesson && t('exam.lesson.sub', { count: lesson.minutes })}
        onLeading={goBack}
        kind={lesson ? 'lesson' : undefined}
      />
      <LoadGate state={load}>{({ teach }) => <Strategy teach={teach} />}</LoadGate>
      {lesson && <StartControls ctl={starter} label={t('exam.lesson.start')} />}
    </Screen>
  );
}

/**
 * The numbers come from the order of `teach`, so the first step is 1. Title and body together make
 * the key, which lets two steps share a title but not both texts.
 */
function Strategy({ teach }: Pick<ExamLesson, 'teach'>) {
  const { t } = useTranslation();
  return (
    <>
      <Text variant="overline" tone="muted">
        {t('exam.lesson.strategy')}
      </Text>
      {teach.map(({ title, body }, index) => (
        <Card key={title + body} style={styles.card}>
          <NumberBadge n={index + 1} />
          <View style={styles.texts}>
            <Text weight="bold">{title}</Text>
            <Text variant="small" tone="soft">
              {body}
            </Text>
          </View>
        </Card>
      ))}
      <Text variant="caption" tone="muted">
        {t('exam.lesson.note')}
      </Text>
    </>
  );
}

const styles = StyleSheet.create({
  card: { flexDirection: 'row', alignItems: 'flex-start', gap: 12 },
  texts: { flex: 1, gap: 4 },
});
