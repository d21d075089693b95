/*
 * Lists the ways to get help, the legal texts and the ways to leave the account. Signing out and
 * deleting don't act here: they pass their kind to the ask function that the parent supplies.
 */
import { useRouter } from 'expo-router';
import { useTranslation } from 'react-i18next';
import { openAddress } from '@/platform/links';
import { legalUrl } from '@/shell/navigation/legal-url';
import { ListRow } from '@/ui';
import { Group } from '../rows';
import type { Leave } from './use-leave';

/**
 * Both leaving rows are disabled by the same isLeaving, so neither can be pressed while one is
 * under way.
 */
export function HelpRows({ leave: { ask, isLeaving } }: { leave: Leave }) {
  const { t } = useTranslation();
  const router = useRouter();
  // Can be null. The legal row is then still listed, but without a press handler.
  const legal = legalUrl(t);
  return (
    <Group>
      <ListRow
        divider
        title={t('micCheck.title')}
        subtitle={t('micCheck.entryNote')}
        onPress={() => router.navigate('/me/mic-check')}
      />
      <ListRow
        divider
        title={t('me.contact')}
        subtitle={t('me.contactNote')}
        onPress={() => router.navigate('/me/contact')}
      />
      <ListRow divider title={t('me.legal')} onPress={legal === null ? undefined : () => void openAddress(legal)} />
      <ListRow
        divider
        title={t('handwrite.licenses.entry')}
        subtitle={t('handwrite.licenses.entryNote')}
        onPress={() => router.navigate('/me/data-licenses')}
      />
      <ListRow divider noChevron title={t('me.signOut')} disabled={isLeaving} onPress={() => ask('signOut')} />
      <ListRow
        noChevron
        tone="danger"
        title={t('me.deleteAccount')}
        disabled={isLeaving}
        onPress={() => ask('delete')}
      />
    </Group>
  );
}
