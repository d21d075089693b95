/*
 * Asks one question about the scene and lets the user answer by picking an option. Options are
 * known by their index, and `scene.right` is the index of the right one. Nothing stands in the
 * footer until a pick is made; then it leads on after a right pick or back to the scene after a
 * wrong one. A scene whose right index points at no option can't be answered, so its options are
 * hidden and the way on is open at once.
 */
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import type { SceneDetail } from '@/services/http/vocabulary/vocab-scenes.records';
import { Banner, Button, PageTitle, Screen, TapShield } from '@/ui';
import { Choice, pickedState } from '@/vocab';
import { voiceOnly } from '../acts';
import { Head, STEP_SCREEN } from '../head';

type QuestionStepProps = { scene: SceneDetail; nextLabel: string; onDone: () => void; onBack: () => void };

export function QuestionStep({ scene, nextLabel, onDone, onBack }: QuestionStepProps) {
  const { t } = useTranslation();
  const [picked, setPicked] = useState<number | null>(null);
  const isVoiceOnly = voiceOnly(scene);
  // With three options, a `right` of 2 finds the last one, while 3 finds nothing and counts as no
  // answer.
  const hasAnswer = scene.options[scene.right] !== undefined;
  const isRight = picked === scene.right;
  // Needs the check for null: before the first pick `isRight` is false too, and the warning would
  // show at once.
  const isWrong = picked !== null && !isRight;

  // The case without an answer must lead on as well, or the user would be stuck on a step that
  // can't be solved.
  function footer() {
    if (isRight || !hasAnswer) return <Button label={nextLabel} onPress={onDone} />;
    const again = t(isVoiceOnly ? 'scene.voiceOnly.questionRelisten' : 'scene.question.rewatch');
    return <Button variant="secondary" label={again} onPress={onBack} />;
  }

  return (
    <Screen
      {...STEP_SCREEN}
      followsEnd={picked !== null}
      footer={(picked !== null || !hasAnswer) && <TapShield>{footer()}</TapShield>}
    >
      <Head scene={scene} step="question" />
      {scene.question ? <PageTitle variant="h2" title={scene.question} /> : null}
      {hasAnswer && (
        <View style={styles.options}>
          {scene.options.map((option, place) => (
            <Choice
              // biome-ignore lint/suspicious/noArrayIndexKey: an option is known by its place.
              key={place}
              label={option}
              state={pickedState(place, picked, scene.right)}
              onPress={() => setPicked(place)}
            />
          ))}
        </View>
      )}
      {isRight && <Banner variant="ok" message={t('scene.question.right', { why: scene.why ?? '' })} />}
      {isWrong && (
        <Banner variant="warn" message={t(isVoiceOnly ? 'scene.voiceOnly.questionWrong' : 'scene.question.wrong')} />
      )}
    </Screen>
  );
}

const styles = StyleSheet.create({ options: { gap: 10 } });
