import { useTranslation } from 'react-i18next';
import { confirmAction, showMessage } from '@/platform/dialogs';
import { errorCodeOf, hasCode } from '@/services/errors';
import { accountState, deleteAccount, signOut } from '@/shell/auth/account-state';
import { currentSession } from '@/shell/session-end';
import { useAction } from '@/shell/use-action';
import { reviewSender } from '@/vocab';

type Way = 'signOut' | 'delete';

export type Leave = { ask: (way: Way) => void; isLeaving: boolean };

/** Signing out and deleting the account, each after a question. */
export function useLeave(): Leave {
  const { t } = useTranslation();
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

  const ask = (way: Way) => {
    const session = currentSession();
    // Signing out erases the answers that still wait on the device: they go while the question stands.
    if (way === 'signOut') void reviewSender.flush();
    confirmAction({
      title: t(`me.${way}Confirm.title`),
      message: t(`me.${way}Confirm.message`),
      confirm: t(`me.${way}Confirm.confirm`),
      cancel: t('me.cancel'),
      destructive: way === 'delete',
      onConfirm: () => void leave(way, session),
    });
  };
  return { ask, isLeaving };
}

function adviceFor(error: unknown) {
  const code = errorCodeOf(error);
  if (code === 'network' || code === 'rate_limited') return `auth.error.${code}` as const;
  return code === 'unauthorized' ? 'me.deleteFailed.maybeDone' : 'me.deleteFailed.other';
}
