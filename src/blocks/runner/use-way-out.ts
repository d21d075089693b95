import { type Href, router } from 'expo-router';
import { useRef } from 'react';
import { confirmAction } from '@/platform/dialogs';
import { useBackAnswer, useGoBack } from '@/shell/navigation/go-back';
import { useStillHere } from '@/shell/navigation/still-here';

type ExitQuestion = { title: string; message: string; cancel: string; confirm: string };

/**
 * The ways out of a screen that plays blocks. Only the first one that is taken leads anywhere, and only while the
 * screen is shown. `question` is what to ask a learner who wants to leave now; null lets them go.
 */
export function useWayOut(parent: Href, question: () => ExitQuestion | null) {
  const isStillHere = useStillHere();
  const goBack = useGoBack(parent);
  const hasLeft = useRef(false);

  function once(navigate: () => void) {
    if (hasLeft.current || !isStillHere()) return;
    hasLeft.current = true;
    navigate();
  }
  const leave = () => once(goBack);

  function exit() {
    if (hasLeft.current || !isStillHere()) return;
    const asked = question();
    if (asked) confirmAction({ ...asked, onConfirm: leave });
    else leave();
  }
  useBackAnswer(exit);

  // Replaced, so that one runner lies on the stack however many blocks are played.
  const moveOn = (address: Href) => once(() => router.replace(address));
  return { leave, exit, moveOn };
}
