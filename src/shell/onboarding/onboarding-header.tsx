/*
 * Draws the top row of an onboarding step: a back button, a progress bar and the step count. Both
 * the place to go back to and the position are derived from `step`, so a screen passes only its
 * own id.
 */
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { IconButton, ProgressBar, Text } from '@/ui';
import { useGoBack } from '../navigation/go-back';
import { previousStep, type StepId, stepPosition } from './steps';

export function OnboardingHeader({ step }: { step: StepId }) {
  const { t } = useTranslation();
  // An onboarding that goes on after a restart has no screen behind it.
  const goBack = useGoBack(previousStep(step) ?? '/welcome');
  // A step that isn't counted has no position and shows as 1 of 1, a full bar. The first of five
  // gives 1 / 5, a bar filled to 0.2.
  const { current, total } = stepPosition(step) ?? { current: 1, total: 1 };
  // Used twice: the bar carries it for screen readers, and the visible text is hidden from them so
  // it isn't read out again.
  const label = t('onboarding.step', { current, total });
  return (
    <View style={styles.row}>
      <IconButton icon="chevronLeft" label={t('common.back')} onPress={goBack} style={styles.back} />
      <View style={styles.bar}>
        <ProgressBar value={current / total} label={label} />
      </View>
      <Text aria-hidden variant="caption" tone="muted">
        {label}
      </Text>
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  back: { marginLeft: -10 },
  bar: { flex: 1 },
});
