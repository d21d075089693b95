import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { confirmAction, showMessage } from '@/platform/dialogs';
import { logFailure } from '@/services/diagnostics-log';
import { errorCodeOf } from '@/services/errors';
import { accountState, deleteAccount, signOut } from '@/shell/auth/account-state';
import { currentSession } from '@/shell/session-end';

type Way = 'signOut' | 'delete';

export type Leave = { ask: (way: Way) => void; isLeaving: boolean };

/** Signing out and deleting the account, each after a question. */
export function useLeave(): Leave {
  const { t } = useTranslation();
  const [isLeaving, setLeaving] = useState(false);

  const leave = async (way: Way, session: number) => {
    // The system's question outlasts the screen.
    if (session !== currentSession()) return;
    if (way === 'signOut') return signOut();
    setLeaving(true);
    try {
      await deleteAccount();
    } catch (error) {
      // Also where the refusal has ended the session: the welcome screen would pass for a deleted account.
      if (session === currentSession() || accountState() === 'signedOut') {
        // The title doesn't claim that the account is still there: only the answer may have been lost.
        showMessage(t('deletion.failed.title'), t(adviceFor(error)));
      }
      if (session === currentSession()) logFailure('account.delete', error);
    }
    setLeaving(false);
  };

  const ask = (way: Way) => {
    const session = currentSession();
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
  return code === 'unauthorized' ? 'deletion.failed.signInAgain' : 'deletion.failed.other';
}
