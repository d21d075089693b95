import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { Button, Icon, Screen, Text } from '@/ui';
import { usePalette } from '@/ui/theme';
import { useGuide } from '@/voice/guide/use-guide';
import { NumberedCard } from '../numbered-card';
import { useEarlyExitWays } from './walk';

const HOW = ['how1', 'how2', 'how3'] as const;

export function EarlyExitScreen() {
  const { t } = useTranslation();
  const { colors } = usePalette();
  useGuide('placementExit');
  const { stop, goOn } = useEarlyExitWays();
  return (
    <Screen
      spacing={20}
      footer={
        <>
          <Button label={t('placementV2.exitEarly.start')} onPress={stop} />
          <Button variant="text" label={t('placementV2.exitEarly.goOn')} onPress={goOn} />
        </>
      }
    >
      <View style={[styles.badge, { backgroundColor: colors.okBg }]}>
        <Icon name="home" size={36} color={colors.ok} />
      </View>
      <Text variant="title" accessibilityRole="header" style={styles.centred}>
        {t('placementV2.exitEarly.title')}
      </Text>
      <Text tone="soft" style={styles.centred}>
        {t('placementV2.exitEarly.body')}
      </Text>
      <NumberedCard
        title={t('placementV2.exitEarly.howTitle')}
        rows={HOW.map((line) => ({ text: t(`placementV2.exitEarly.${line}`) }))}
      />
    </Screen>
  );
}

const styles = StyleSheet.create({
  badge: {
    alignSelf: 'center',
    width: 80,
    height: 80,
    borderRadius: 40,
    alignItems: 'center',
    justifyContent: 'center',
  },
  centred: { textAlign: 'center' },
});
