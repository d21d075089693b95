import { RetryWarning, Text } from '@/ui';

type HelpPendingProps = { hasFailed: boolean; loadingText: string; failedText: string; onRetry: () => void };

/** What a help sheet holds until its answer is there. */
export function HelpPending({ hasFailed, loadingText, failedText, onRetry }: HelpPendingProps) {
  if (!hasFailed) {
    return (
      <Text tone="muted" aria-live="polite">
        {loadingText}
      </Text>
    );
  }
  return <RetryWarning size="sm" gap={12} message={failedText} onRetry={onRetry} />;
}
