import { useNavigation, useRouter } from 'expo-router';
import { useTranslation } from 'react-i18next';
import { services } from '@/services';
import type { ExamGoal, ExamHome } from '@/services/http/exam/exam.records';
import { startOver } from '@/shell/navigation/go-back';
import { useStillHere } from '@/shell/navigation/still-here';
import { useAction } from '@/shell/use-action';
import { examErrorKey } from '../../exam-error';
import { examHref } from '../../exam-href';
import { goalQueue } from '../../kit/queues';
import { levelCheckHref } from '../level-check-href';

/** Saves the goal and leads on to where the learner wants to start. */
export function useSaveGoal(exam: string, home: ExamHome) {
  const { t } = useTranslation();
  const router = useRouter();
  const navigation = useNavigation();
  const isStillHere = useStillHere();
  const { busy, failure, run } = useAction();

  function openHub() {
    // Where a link opened the exam, its first screen goes too: going back must not lead into the goal again.
    if (navigation.getState()?.routes[0]?.name.startsWith('exam/')) return startOver(examHref.hub(exam));
    if (router.canDismiss()) router.dismissAll();
    router.navigate(examHref.hub(exam));
  }

  async function save(goal: ExamGoal) {
    // A screen that is on its way out takes no second press.
    if (!isStillHere()) return;
    const isSaved = await run('exam.goal', () => goalQueue.send(() => services.exam.saveGoal(exam, goal)));
    if (!isSaved || !isStillHere()) return;
    const check = goal.startMode === 'test' && levelCheckHref(exam, home, t);
    if (check) router.replace(check);
    else openHub();
  }

  return { busy, error: failure && examErrorKey(failure.error), save };
}
