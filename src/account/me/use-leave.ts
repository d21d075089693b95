import { useTranslation } from 'react-i18next';
import { isUnsent } from '@/core/account-data';
import { storage } from '@/core/storage';
import { waitBriefly } from '@/core/wait';
import { confirmAction, showMessage } from '@/platform/dialogs';
import { sendActsFirst } from '@/scenes';
import { hasCode } from '@/services/errors';
import { failureText } from '@/services/failure-text';
import { accountState, deleteAccount, signOut } from '@/shell/auth/account-state';
import { useStillHere } from '@/shell/navigation/still-here';
import { sendAnswers } from '@/shell/onboarding/pending-saves';
import { reviewSender } from '@/shell/sender/review-sender';
import { currentSession } from '@/shell/session-end';
import { useAction } from '@/shell/use-action';

type Way = 'signOut' | 'delete';

export type Leave = { ask: (way: Way) => void; isLeaving: boolean };

/** Signing out and deleting the account, each after a question. */
export function useLeave(): Leave {
  const { t } = useTranslation();
  const isStillHere = useStillHere();
  const { busy: isLeaving, run } = useAction();

  const leave = async (way: Way, session: number) => {
    // The question is the system's, and can still be answered after the session in which it was asked.
    if (session !== currentSession()) return;
    if (way === 'signOut') return signOut();
    await run('account.delete', () =>
      deleteAccount().catch((error: unknown) => {
        // A 401 has signed the learner out. Without a word they would take the welcome screen as proof of the deletion.
        const isSignedOutByIt = hasCode(error, 'unauthorized') && accountState() === 'signedOut';
        if (session === currentSession() || isSignedOutByIt)
          showMessage(t('me.deleteFailed.title'), t(adviceFor(error)));
        throw error;
      }),
    );
  };

  const ask = async (way: Way) => {
    const session = currentSession();
    let message = t(`me.${way}Confirm.message`);
    if (way === 'signOut') {
      // Signing out erases what exists only on the device: it is sent first, or else the learner is told. Nobody knows
      // here whether the gateway has a draft as well.
      const isFirstTap = await run('account.signOut', () =>
        Promise.all([reviewSender.sendFirst(), sendActsFirst(), waitBriefly(sendAnswers())]),
      );
      if (!isFirstTap || !isStillHere()) return;
      if (storage.keys().some(isUnsent)) message = t('me.signOutConfirm.unsent');
    }
    confirmAction({
      title: t(`me.${way}Confirm.title`),
      message,
      confirm: t(`me.${way}Confirm.confirm`),
      cancel: t('me.cancel'),
      destructive: way === 'delete',
      onConfirm: () => void leave(way, session),
    });
  };
  return { ask: (way) => void ask(way), isLeaving };
}

const adviceFor = (error: unknown) =>
  failureText(error, 'sending', { network: 'auth.error.network', unauthorized: 'me.deleteFailed.maybeDone' });
