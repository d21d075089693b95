import { useTranslation } from 'react-i18next';
import { Text, View } from 'react-native';
import '@/core/i18n';

export default function IndexRoute() {
  const { t } = useTranslation();
  return (
    <View>
      <Text>{t('common.appName')}</Text>
    </View>
  );
}
