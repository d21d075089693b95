import { useTranslation } from 'react-i18next';
import { View } from 'react-native';
import { formatDate } from '@/core/formatters';
import { failureText } from '@/services/failure-text';
import { ErrorLine } from '@/ui';

export type SignInTrouble =
  'emailInvalid' | 'rate_limited' | 'network' | 'failed' | 'invalid' | 'expired' | 'suspended' | 'social';

type SignInErrorProps = { reason: SignInTrouble | null; until?: string | null };

/** The line under what went wrong. */
export function SignInError({ reason, until }: SignInErrorProps) {
  const { t, i18n } = useTranslation();
  const date = reason === 'suspended' && until ? formatDate(until, i18n.language) : '';
  const usual = reason && t(reason === 'failed' ? failureText(null, 'sending') : `auth.error.${reason}`);
  const text = date ? t('auth.error.suspendedUntil', { date }) : usual;
  // The view stays while it is empty, so that only the line itself moves what lies below.
  return (
    <View>
      <ErrorLine message={text} weight="regular" />
    </View>
  );
}
