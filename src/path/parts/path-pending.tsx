/*
 * Maps the state of a load to a loading view, an error view or nothing.
 */
import type { ComponentProps } from 'react';
import { useTranslation } from 'react-i18next';
import { failureText } from '@/services/failure-text';
import { type DataPending, PathError, PathLoading } from '@/ui';

/** What a screen of the path shows until its data are there. */
export function PathPending({ load }: Pick<ComponentProps<typeof DataPending>, 'load'>) {
  // Once loading and ready have returned, what remains is the failure, so load.error can be read.
  // Both views get the same reload.
  const { t } = useTranslation();
  if (load.status === 'ready') return null;
  if (load.status === 'loading') return <PathLoading label={t('common.loading')} onRetry={load.reload} />;
  return (
    <PathError message={t(failureText(load.error, 'loading'))} retryLabel={t('common.retry')} onRetry={load.reload} />
  );
}
