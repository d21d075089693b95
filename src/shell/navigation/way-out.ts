import { type Href, router } from 'expo-router';
import type { TFunction } from 'i18next';
import { useRef } from 'react';
import { useTranslation } from 'react-i18next';
import { confirmAction } from '@/platform/dialogs';
import { useBackAnswer, useGoBack } from './go-back';
import { useStillHere } from './still-here';

type Question = { title: string; message: string; cancel: string; confirm: string; destructive?: boolean };

/**
 * The ways out of a screen on which work is under way. Only the first one that is taken leads anywhere, and only while
 * the screen is shown. `question` is what to ask a learner who wants to leave now; null lets them go.
 */
export function useWayOut(parent: Href, question: () => Question | null) {
  const isStillHere = useStillHere();
  const goBack = useGoBack(parent);
  const hasLeft = useRef(false);

  function once(navigate: () => void) {
    if (hasLeft.current || !isStillHere()) return;
    hasLeft.current = true;
    navigate();
  }
  const leave = () => once(goBack);

  function askBefore(go: () => void) {
    if (hasLeft.current || !isStillHere()) return;
    const asked = question();
    if (asked) confirmAction({ ...asked, onConfirm: go });
    else go();
  }
  const exit = () => askBefore(leave);
  useBackAnswer(exit);

  // Replaced, so that one runner lies on the stack however many blocks are played.
  const moveOn = (address: Href) => once(() => router.replace(address));
  return { leave, exit, askBefore, moveOn };
}

/** For work that nothing keeps. `what` names the step that would cost it, if that isn't leaving. */
const lossQuestion = (t: TFunction, what?: string): Question => ({
  title: what ?? t('common.leave.title'),
  message: t('common.leave.message'),
  cancel: t('common.leave.cancel'),
  confirm: what ?? t('common.leave.confirm'),
  destructive: true,
});

/** The ways out of a screen that keeps nothing: `exit` asks once there is something to lose. */
export function useExit(parent: Href, hasWork: () => boolean) {
  const { t } = useTranslation();
  return useWayOut(parent, () => (hasWork() ? lossQuestion(t) : null));
}

/** Asks before a step within a screen that throws work away. */
export function useLossQuestion() {
  const { t } = useTranslation();
  const isStillHere = useStillHere();
  return (onConfirm: () => void, what?: string) =>
    confirmAction({ ...lossQuestion(t, what), onConfirm: () => isStillHere() && onConfirm() });
}
