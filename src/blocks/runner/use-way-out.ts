import { router } from 'expo-router';
import { useRef } from 'react';
import { useTranslation } from 'react-i18next';
import { confirmAction } from '@/platform/dialogs';
import { useBackAnswer, useGoBack } from '@/shell/navigation/go-back';
import { PATH_ROUTES } from '@/shell/navigation/path-routes';
import { useStillHere } from '@/shell/navigation/still-here';
import type { Attempt } from './attempt';

/** The ways out of a block. Only the first one that is taken leads anywhere, and only while the block is shown. */
export function useWayOut(unitId: string, attempt: Attempt) {
  const { t } = useTranslation();
  const isStillHere = useStillHere();
  const goBack = useGoBack(PATH_ROUTES.unit(unitId));
  const hasLeft = useRef(false);

  function once(navigate: () => void) {
    if (hasLeft.current || !isStillHere()) return;
    hasLeft.current = true;
    navigate();
  }
  const leave = () => once(goBack);

  function exit() {
    if (hasLeft.current || !isStillHere()) return;
    const stake = attempt.stake();
    if (stake === 'nothing') return leave();
    confirmAction({
      title: t('blocks.exit.title'),
      message: t(stake === 'kept' ? 'blocks.exit.messageSaved' : 'blocks.exit.message'),
      cancel: t('blocks.exit.cancel'),
      confirm: t('blocks.exit.confirm'),
      onConfirm: leave,
    });
  }
  useBackAnswer(exit);

  // Replaced, so that one runner lies on the stack however many blocks are played.
  const moveOn = (address: string) => once(() => router.replace(address));
  return { leave, exit, moveOn };
}
