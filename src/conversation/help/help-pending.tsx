import { useTranslation } from 'react-i18next';
import { failureText } from '@/services/failure-text';
import { RetryWarning, Text } from '@/ui';
import type { HelpLoad } from './use-conversation-help';

type HelpPendingProps = {
  load: HelpLoad<unknown>;
  loadingText: string;
  /** Said when there is no connection. */
  offline: 'convHelp.failed' | 'convHelp.lookupFailed';
  onRetry: () => void;
};

/** What a help sheet holds until its answer is there. */
export function HelpPending({ load, loadingText, offline, onRetry }: HelpPendingProps) {
  const { t } = useTranslation();
  if (load.status !== 'error') {
    return (
      <Text tone="muted" aria-live="polite">
        {loadingText}
      </Text>
    );
  }
  const message = t(failureText(load.error, 'loading', { network: offline }));
  return <RetryWarning size="sm" gap={12} message={message} onRetry={onRetry} />;
}
