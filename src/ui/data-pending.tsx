import { useTranslation } from 'react-i18next';
import { hasCode } from '@/services/errors';
import { failureText } from '@/services/failure-text';
import { Banner } from './banner';
import { Button } from './button';
import { WaitBlock, type WaitLayout } from './wait-block';

type DataPendingProps = {
  load: ({ status: 'loading' } | { status: 'ready' } | { status: 'error'; error: unknown }) & { reload: () => unknown };
  layout?: WaitLayout;
  /** Said when there is no connection. */
  failedText?: string;
};

/** What stands in the place of data until they are loaded, with a way to try again. */
export function DataPending({ load, layout = 'list', failedText }: DataPendingProps) {
  const { t } = useTranslation();
  const retry = () => void load.reload();
  if (load.status === 'ready') return null;
  if (load.status === 'loading') return <WaitBlock layout={layout} onRetry={retry} />;
  const isOffline = hasCode(load.error, 'network');
  return (
    <>
      <Banner variant="warn" message={failedText && isOffline ? failedText : t(failureText(load.error, 'loading'))} />
      <Button variant="secondary" label={t('common.retry')} onPress={retry} />
    </>
  );
}
