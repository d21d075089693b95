import { useRouter } from 'expo-router';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { useGoBack } from '@/shell/navigation/go-back';
import { Button, Card, Icon, PageTitle, Screen, Text } from '@/ui';
import { usePalette } from '@/ui/theme';
import { useGuide } from '@/voice/guide/use-guide';
import { RETAKE_HREF } from './retake-href';

/** `lessons` is how the last ones went for the learner. */
export function SuggestScreen({ lessons }: { lessons: 'easy' | 'hard' }) {
  const { t } = useTranslation();
  const { colors } = usePalette();
  const router = useRouter();
  useGuide('placementSuggest');
  const goBack = useGoBack('/');
  return (
    <Screen
      footer={
        <>
          <Button label={t('placementV2.suggest.take')} onPress={() => router.replace(RETAKE_HREF)} />
          <Button variant="text" label={t('placementV2.suggest.later')} onPress={goBack} />
        </>
      }
    >
      <Card padding={20} style={styles.card}>
        <View style={[styles.badge, { backgroundColor: colors.primarySoft }]}>
          <Icon name={lessons === 'hard' ? 'info' : 'graduation'} size={28} color={colors.primary} />
        </View>
        <PageTitle
          title={t(`placementV2.suggest.${lessons}Title`)}
          sub={t(`placementV2.suggest.${lessons}Body`)}
          variant="h2"
          subTone="soft"
          gap={12}
        />
        <Text variant="caption" tone="muted">
          {t('placementV2.suggest.note')}
        </Text>
      </Card>
    </Screen>
  );
}

const styles = StyleSheet.create({
  card: { gap: 12 },
  badge: { width: 56, height: 56, borderRadius: 28, alignItems: 'center', justifyContent: 'center' },
});
