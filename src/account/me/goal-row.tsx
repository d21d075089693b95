/*
 * Shows the learner's goal and changes it in a bottom sheet. The choice takes effect in the app at
 * once and is saved behind it, so the sheet closes without waiting for an answer.
 */
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { GOALS, type Goal, useGoal } from '@/core/storage';
import { logFailure } from '@/services/diagnostics-log';
import { GOAL_ICONS } from '@/shell/onboarding/goal-icons';
import { saveAnswer } from '@/shell/onboarding/pending-saves';
import { BottomSheet, ChoiceCard, ListRow } from '@/ui';

export function GoalRow() {
  const { t } = useTranslation();
  const [goal, setGoal] = useGoal();
  const [isOpen, setOpen] = useState(false);
  const title = t('me.goal.title');
  const note = t('me.goal.note');

  // Picking the current goal again takes the same path, saving included.
  const choose = (choice: Goal) => {
    setGoal(choice);
    // Nothing awaits this promise, so the catch is what keeps a failed save from becoming an
    // unhandled rejection. The failure is only logged: the new goal stays and the learner sees no
    // warning.
    saveAnswer('goal', choice).catch((refusal: unknown) => logFailure('settings.goal', refusal));
    setOpen(false);
  };
  return (
    <>
      <ListRow
        divider
        title={title}
        subtitle={note}
        value={t(`onboarding.goal.${goal}.title`)}
        onPress={() => setOpen(true)}
      />
      <BottomSheet visible={isOpen} onClose={() => setOpen(false)} title={title} description={note}>
        <View accessibilityRole="radiogroup" accessibilityLabel={title} style={styles.cards}>
          {GOALS.map((choice) => (
            <ChoiceCard
              key={choice}
              icon={GOAL_ICONS[choice]}
              title={t(`onboarding.goal.${choice}.title`)}
              selected={choice === goal}
              onPress={() => choose(choice)}
            />
          ))}
        </View>
      </BottomSheet>
    </>
  );
}

const styles = StyleSheet.create({ cards: { gap: 10 } });
