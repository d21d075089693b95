/*
 * Shows a loading line, an error with a retry button or the loaded content, depending on the
 * status of `state`. `children` is a function, so the content is built only once there is data to
 * hand to it.
 */
import type { ReactNode } from 'react';
import { useTranslation } from 'react-i18next';
import { RetryWarning, Text } from '@/ui';
import { loadErrorKey } from '../exam-error';

type LoadGateProps<T> = {
  /**
   * `data` exists only when ready and `error` only after a failure, so the status must be checked
   * before either is read.
   */
  state: ({ status: 'loading' } | { status: 'error'; error: unknown } | { status: 'ready'; data: T }) & {
    reload: () => void;
  };
  children: (data: T) => ReactNode;
  onDark?: boolean;
};

export function LoadGate<T>({ state, children, onDark = false }: LoadGateProps<T>) {
  const { t } = useTranslation();
  if (state.status === 'ready') return children(state.data);
  if (state.status === 'error') {
    const message = t(loadErrorKey(state.error));
    return <RetryWarning message={message} onRetry={state.reload} variant={onDark ? 'onDark' : 'secondary'} gap={12} />;
  }
  return (
    <Text tone={onDark ? 'onDarkMuted' : 'muted'} aria-live="polite">
      {t('common.loading')}
    </Text>
  );
}
