import { useTranslation } from 'react-i18next';
import { View } from 'react-native';
import { formatDate } from '@/core/formatters';
import { ErrorLine } from '@/ui';

export type SignInTrouble =
  'emailInvalid' | 'rate_limited' | 'network' | 'invalid' | 'expired' | 'suspended' | 'social';

type SignInErrorProps = { reason: SignInTrouble | null; until?: string | null };

/** The line under what went wrong. */
export function SignInError({ reason, until }: SignInErrorProps) {
  const { t, i18n } = useTranslation();
  const date = reason === 'suspended' && until ? formatDate(until, i18n.language) : '';
  const text = date ? t('auth.error.suspendedUntil', { date }) : reason && t(`auth.error.${reason}`);
  // The view stays while it is empty, so that only the line itself moves what lies below.
  return (
    <View>
      <ErrorLine message={text} weight="regular" />
    </View>
  );
}
