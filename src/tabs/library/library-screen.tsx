/*
 * Shows the library as one long list with a filter above it. The items come from one load, which
 * is refreshed when the screen gains focus, and the chosen segment then narrows the loaded data
 * here in the component. DataPending takes the whole load, so waiting and failure are left to it.
 */
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { useAsync, useRefreshOnFocus } from '@/core/use-async';
import { services } from '@/services';
import { useGoBack } from '@/shell/navigation/go-back';
import { DataPending, Header, PageTitle, SegmentedControl, Text } from '@/ui';
import { ListScreen } from '../list-screen';
import { LibraryRow } from './library-row';

/**
 * These values do double duty: apart from 'all' each is compared with an item's kind, and each
 * completes a translation key.
 */
const FILTERS = ['all', 'read', 'listen'] as const;

export function LibraryScreen() {
  const { t } = useTranslation();
  const goBack = useGoBack('/');
  const library = useAsync(() => services.library.list());
  useRefreshOnFocus(library.refresh);
  const [filter, setFilter] = useState<(typeof FILTERS)[number]>('all');
  // Empty until the load is ready, which is why the empty note below tests the status as well:
  // without that it would show during loading. Kinds read, listen, read under the filter 'read'
  // leave two rows.
  const items =
    library.status === 'ready' ? library.data.filter(({ kind }) => filter === 'all' || kind === filter) : [];

  return (
    <ListScreen
      data={items}
      rowGap={10}
      keyExtractor={({ id }) => id}
      renderItem={({ item }) => <LibraryRow item={item} />}
    >
      <Header leading="back" onLeadingPress={goBack} />
      <PageTitle title={t('library.title')} />
      <SegmentedControl
        options={FILTERS.map((value) => ({ value, label: t(`library.filter.${value}`) }))}
        value={filter}
        onChange={setFilter}
      />
      <DataPending load={library} />
      {library.status === 'ready' && items.length === 0 && <Text tone="muted">{t('library.empty')}</Text>}
    </ListScreen>
  );
}
