/*
 * Lays out the goal form, while `useGoalForm` supplies the values, the save and the question about
 * the stage. The fields share one set of props: a pick goes to the hook as new values, which come
 * back to each field. While there is a question, the fields are locked, a card at the top asks it
 * and the footer offers the answers in place of the save button.
 */
import { useTranslation } from 'react-i18next';
import { Keyboard, StyleSheet, View } from 'react-native';
import { NextView } from '@/block-kit';
import { failureText } from '@/services/failure-text';
import type { PathOverview } from '@/services/http/path/path.records';
import { Card, ErrorLine, PageTitle, PathButton, Screen, TapShield, Text } from '@/ui';
import { BackBar } from '../parts/way-back';
import { ExamField, TargetField, VariantField } from './fields/exam-fields';
import { KindField } from './fields/kind-field';
import { MinutesField } from './fields/minutes-field';
import { ScoreField } from './fields/score-field';
import type { GoalValues } from './goal-rules';
import { type GoalRequest, useGoalForm } from './use-goal-form';

type GoalFormProps = GoalRequest & { stages: PathOverview['stages'] };

export function GoalForm({ stages, ...request }: GoalFormProps) {
  const { t } = useTranslation();
  // Taken from the same request that the hook gets, so that fields and hook judge the values by
  // one goal.
  const { goal } = request;
  const { values, setValues, question, busy, failure, canSave, save, keepStage } = useGoalForm(request);
  // A stage that isn't in the list is named by its id, so the question is never left with a gap.
  const titleOf = (stage: string) => stages.find(({ id }) => id === stage)?.title ?? stage;

  // A pick in another field closes the keyboard. The score field gets `setValues` directly
  // instead: it reports each typed character, and the keyboard would close after the first.
  function pick(picked: GoalValues) {
    Keyboard.dismiss();
    setValues(picked);
  }
  // The question is about the values as they were saved, and so is the answer.
  const field = { goal, values, onChange: pick, locked: busy || question !== null };

  // `save` serves both the first save and the confirmed move. The second answer is drawn only
  // while the hook gives a `keepStage`, and a failure is shown above whichever buttons are there.
  const footer = (
    <View style={styles.lines}>
      <ErrorLine message={failure && t(failureText(failure.error, 'sending', { network: 'goalPick.saveFailed' }))} />
      {question ? (
        <TapShield style={styles.lines}>
          <PathButton
            label={t('goalPick.stageConfirm', { stage: titleOf(question.to) })}
            disabled={busy}
            onPress={save}
          />
          {keepStage && (
            <PathButton variant="secondary" label={t('goalPick.stageKeep')} disabled={busy} onPress={keepStage} />
          )}
        </TapShield>
      ) : (
        <PathButton label={t(busy ? 'goalPick.saving' : 'goalPick.save')} disabled={!canSave} onPress={save} />
      )}
    </View>
  );
  return (
    <Screen avoidKeyboard spacing={16} footer={footer}>
      <BackBar />
      <PageTitle variant="h2" subVariant="bodyS" title={t('goalPick.title')} sub={t('goalPick.lead')} />
      {question && <StageQuestion from={titleOf(question.from)} to={titleOf(question.to)} />}
      <KindField {...field} />
      {values.kind === 'exam' && (
        <>
          <ExamField {...field} />
          <VariantField {...field} />
          <TargetField {...field} />
          <ScoreField {...field} onChange={setValues} />
        </>
      )}
      <MinutesField {...field} />
    </Screen>
  );
}

/** It turns up at the top while the learner is far below, so it brings itself into view. */
function StageQuestion(stages: { from: string; to: string }) {
  const { t } = useTranslation();
  return (
    <NextView>
      <Card accessible accessibilityRole="alert" aria-live="assertive" style={styles.lines}>
        <Text variant="h3">{t('goalPick.stageAskTitle')}</Text>
        <Text variant="bodyS" tone="soft">
          {t('goalPick.stageAsk', stages)}
        </Text>
      </Card>
    </NextView>
  );
}

const styles = StyleSheet.create({ lines: { gap: 8 } });
