/*
 * Lets the learner pick why they learn, as one step of onboarding. A tap on a card sets the goal
 * through `useGoal`, and the cards show the choice from that same value. The button then sends it
 * off with `saveAnswer` and moves to the next step.
 */
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { targetName } from '@/core/i18n/lookup';
import { GOALS, useGoal } from '@/core/storage';
import { Button, ChoiceCard, PageTitle, Screen } from '@/ui';
import { useGuide } from '@/voice/guide/use-guide';
import { GOAL_ICONS } from './goal-icons';
import { OnboardingHeader } from './onboarding-header';
import { saveAnswer } from './pending-saves';
import { useContinue } from './use-continue';

export function GoalScreen() {
  const { t } = useTranslation();
  useGuide('goal');
  // There is always a choice to send, so the button has no disabled state.
  const [goal, setGoal] = useGoal();
  const { continueFrom } = useContinue();

  const next = () => {
    // Not awaited, and a failure is swallowed: a slow or lost connection must not hold the learner
    // on this step. Without the `catch`, a failed save would surface as an unhandled rejection.
    void saveAnswer('goal', goal).catch(() => undefined);
    continueFrom('goal');
  };
  return (
    <Screen footer={<Button label={t('common.continue')} onPress={next} />}>
      <OnboardingHeader step="goal" />
      <PageTitle gap={8} title={t('onboarding.goal.title', { target: targetName(t) })} sub={t('onboarding.goal.sub')} />
      <View accessibilityRole="radiogroup" style={styles.cards}>
        {GOALS.map((choice) => (
          <ChoiceCard
            key={choice}
            icon={GOAL_ICONS[choice]}
            title={t(`onboarding.goal.${choice}.title`)}
            subtitle={t(`onboarding.goal.${choice}.subtitle`)}
            selected={choice === goal}
            onPress={() => setGoal(choice)}
          />
        ))}
      </View>
    </Screen>
  );
}

const styles = StyleSheet.create({ cards: { gap: 10 } });
