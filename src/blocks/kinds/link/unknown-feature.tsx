import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { Banner, PathButton } from '@/ui';

/** Stands in for what the app can't play. The way on is the host's skip link, right below. */
export function UnknownFeature({ onExit }: { onExit: () => void }) {
  const { t } = useTranslation();
  return (
    <View style={styles.notice}>
      <Banner variant="warn" message={t('blockLink.unknown')} />
      <PathButton variant="secondary" label={t('common.back')} onPress={onExit} />
    </View>
  );
}

const styles = StyleSheet.create({ notice: { gap: 12 } });
