import { useNavigation, useRouter } from 'expo-router';
import { useRef, useState } from 'react';
import { useTranslation } from 'react-i18next';
import { services } from '@/services';
import type { ExamGoal, ExamHome } from '@/services/http/exam/exam.records';
import { startOver } from '@/shell/navigation/go-back';
import { useStillHere } from '@/shell/navigation/still-here';
import { type ExamErrorKey, examErrorKey } from '../../exam-error';
import { examHref } from '../../exam-href';
import { levelCheckHref } from '../level-check-href';

/** Saves the goal and leads on to where the learner wants to start. */
export function useSaveGoal(exam: string, home: ExamHome) {
  const { t } = useTranslation();
  const router = useRouter();
  const navigation = useNavigation();
  const isStillHere = useStillHere();
  const [busy, setBusy] = useState(false);
  const [error, setError] = useState<ExamErrorKey | null>(null);
  const isSaving = useRef(false);

  function openHub() {
    // Where a link opened the exam, its first screen goes too: going back must not lead into the goal again.
    if (navigation.getState()?.routes[0]?.name.startsWith('exam/')) return startOver(examHref.hub(exam));
    if (router.canDismiss()) router.dismissAll();
    router.navigate(examHref.hub(exam));
  }

  async function save(goal: ExamGoal) {
    if (isSaving.current) return;
    isSaving.current = true;
    setBusy(true);
    setError(null);
    const failure = await services.exam.saveGoal(exam, goal).then(() => null, examErrorKey);
    if (failure || !isStillHere()) {
      isSaving.current = false;
      setBusy(false);
      setError(failure);
      return;
    }
    const check = goal.startMode === 'test' && levelCheckHref(exam, home, t);
    if (check) router.replace(check);
    else openHub();
  }

  return { busy, error, save };
}
