import { useTranslation } from 'react-i18next';
import { formatDate } from '@/core/formatters';
import { LiveView, Text } from '@/ui';

export type SignInTrouble =
  'emailInvalid' | 'rate_limited' | 'network' | 'invalid' | 'expired' | 'suspended' | 'social';

type SignInErrorProps = { reason: SignInTrouble | null; until?: string | null };

/** The line under what went wrong. It stays in place while empty, so that a screen reader hears it appear. */
export function SignInError({ reason, until }: SignInErrorProps) {
  const { t, i18n } = useTranslation();
  const date = reason === 'suspended' && until ? formatDate(until, i18n.language) : '';
  const text = date ? t('auth.error.suspendedUntil', { date }) : reason && t(`auth.error.${reason}`);
  return (
    <LiveView>
      {text && (
        <Text variant="small" tone="danger">
          {text}
        </Text>
      )}
    </LiveView>
  );
}
