import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { BottomSheet, Button } from '@/ui';

type SkipQuestionProps = { isAsked: boolean; onStay: () => void; onSkip: () => void };

/** Asked once there are answers to lose: above a question, "Skip" reads as if it meant that one. */
export function SkipQuestion({ isAsked, onStay, onSkip }: SkipQuestionProps) {
  const { t } = useTranslation();
  return (
    <BottomSheet
      visible={isAsked}
      onClose={onStay}
      title={t('placementV2.skipQuestion.title')}
      description={t('placementV2.skipQuestion.body')}
    >
      <View style={styles.choices}>
        <Button label={t('placementV2.skipQuestion.stay')} onPress={onStay} />
        <Button variant="text" label={t('placementV2.skipQuestion.skip')} onPress={onSkip} />
      </View>
    </BottomSheet>
  );
}

const styles = StyleSheet.create({ choices: { gap: 8 } });
