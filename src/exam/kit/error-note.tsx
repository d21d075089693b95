import type { ParseKeys } from 'i18next';
import { useTranslation } from 'react-i18next';
import { lookUp } from '@/core/i18n/lookup';
import { RetryWarning } from '@/ui';

type ErrorNoteProps = { error: ParseKeys; onRetry?: () => void; onDark?: boolean };

/** The kit's warning, for the exam's errors, which travel as keys. */
export function ErrorNote({ error, onRetry, onDark = false }: ErrorNoteProps) {
  const { t } = useTranslation();
  return (
    <RetryWarning
      message={lookUp(t, error, {})}
      onRetry={onRetry}
      size="sm"
      variant={onDark ? 'onDark' : 'secondary'}
    />
  );
}
