/*
 * Draws the loading and failed states of a language catalogue and nothing once it is ready, so a
 * caller can place it beside its list.
 */
import { useTranslation } from 'react-i18next';
import type { AsyncState } from '@/core/use-async';
import { Banner, Button, WaitBlock } from '@/ui';
import type { LanguageCatalog } from './language-catalog';

type CatalogPendingProps = { catalog: AsyncState<LanguageCatalog>; failedText: string };

/** What stands in the languages' place until they are loaded. */
export function CatalogPending({ catalog, failedText }: CatalogPendingProps) {
  const { t } = useTranslation();
  if (catalog.status === 'ready') return null;
  // What is neither ready nor loading falls through to the warning; both ways of trying again call
  // the same `reload`.
  if (catalog.status === 'loading') return <WaitBlock layout="list" onRetry={catalog.reload} />;
  return (
    <>
      <Banner variant="warn" message={failedText} />
      <Button variant="secondary" label={t('common.retry')} onPress={catalog.reload} />
    </>
  );
}
