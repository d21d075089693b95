import { useTranslation } from 'react-i18next';
import { Banner } from './banner';
import { Button } from './button';
import { WaitBlock, type WaitLayout } from './wait-block';

type DataPendingProps = {
  load: { status: 'loading' | 'ready' | 'error'; reload: () => unknown };
  layout?: WaitLayout;
  failedText?: string;
};

/** What stands in the place of data until they are loaded, with a way to try again. */
export function DataPending({ load: { status, reload }, layout = 'list', failedText }: DataPendingProps) {
  const { t } = useTranslation();
  const retry = () => void reload();
  if (status === 'ready') return null;
  if (status === 'loading') return <WaitBlock layout={layout} onRetry={retry} />;
  return (
    <>
      <Banner variant="warn" message={failedText ?? t('common.loadFailed')} />
      <Button variant="secondary" label={t('common.retry')} onPress={retry} />
    </>
  );
}
