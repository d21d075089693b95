import { useTranslation } from 'react-i18next';
import { Banner, Screen, Text } from '@/ui';
import type { TabName } from '../navigation/home-routing';

/** Stands in for a tab whose screen isn't built yet. */
export function NotThereYet({ tab }: { tab: TabName }) {
  const { t } = useTranslation();
  return (
    <Screen>
      <Text variant="title" accessibilityRole="header">
        {t(`tabs.${tab}`)}
      </Text>
      <Banner message={t('common.noContent')} />
    </Screen>
  );
}
