import { useTranslation } from 'react-i18next';
import { Banner, Button, Text } from '@/ui';

type HelpPendingProps = { hasFailed: boolean; loadingText: string; failedText: string; onRetry: () => void };

/** What a help sheet holds until its answer is there. */
export function HelpPending({ hasFailed, loadingText, failedText, onRetry }: HelpPendingProps) {
  const { t } = useTranslation();
  if (!hasFailed) {
    return (
      <Text tone="muted" aria-live="polite">
        {loadingText}
      </Text>
    );
  }
  return (
    <>
      <Banner variant="warn" message={failedText} />
      <Button size="sm" variant="secondary" label={t('common.retry')} onPress={onRetry} />
    </>
  );
}
