import { useTranslation } from 'react-i18next';
import type { AsyncState } from '@/core/use-async';
import { PathError, PathLoading } from '@/ui';

/** What a screen of the path shows until its data are there. */
export function PathPending({ load }: { load: Pick<AsyncState<unknown>, 'status' | 'reload'> }) {
  const { t } = useTranslation();
  if (load.status === 'ready') return null;
  if (load.status === 'loading') return <PathLoading label={t('common.loading')} />;
  return <PathError message={t('common.loadFailed')} retryLabel={t('common.retry')} onRetry={load.reload} />;
}
