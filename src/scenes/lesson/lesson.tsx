/*
 * Holds which step of a scene is on the screen and draws it. A step reports that it is done,
 * skipped or left; `finish` then saves the act and moves on, while a skip moves on without saving.
 * Ratings gather in one `reviews` object for the visit and are sent again at the end for whatever
 * is still waiting. Progress, acts and the way to the overview reach the header through a context.
 */
import { router } from 'expo-router';
import { useEffect, useState } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet } from 'react-native';
import type { SceneAct } from '@/services/constants';
import type { SceneDetail } from '@/services/http/vocabulary/vocab-scenes.records';
import { conversationHref } from '@/shell/navigation/conversation-links';
import { TapShield } from '@/ui';
import { actAfter, resumeWordIndex, sceneActs } from '../acts';
import { ClozeStep } from '../choosing/cloze-step';
import { QuestionStep } from '../choosing/question-step';
import { SceneNavContext } from '../head';
import { ListenStep } from '../listen/listen-step';
import { prefetchSceneImages } from '../media/prefetch-scene-images';
import { SceneOverview } from '../overview/scene-overview';
import { RoleStep } from '../speaking/role-step';
import { TurnStep } from '../speaking/turn-step';
import { WordsDoneStep } from '../words/words-done-step';
import { WordsStep } from '../words/words-step';
import { EndStep } from './end-step';
import { useSceneProgress } from './use-scene-progress';
import { createVisitReviews } from './visit-reviews';

/** "shot" plays the scene from one shot, for a look at one word: it is no act, and saves nothing. */
type SceneStep = SceneAct | 'overview' | 'shot' | 'question' | 'wordsDone' | 'end';

/**
 * `shot` and `startAct` may name nothing that the scene has; the first step is then the overview.
 */
type LessonProps = { scene: SceneDetail; shot: string | null; startAct: string | null };

/** Leads from step to step, and saves what they report. The steps themselves save nothing. */
export function Lesson({ scene, shot, startAct }: LessonProps) {
  const { t } = useTranslation();
  const acts = sceneActs(scene);
  const startShot = scene.shots.findIndex(({ id }) => id === shot);
  // A shot wins over an act. `startAct` is plain text, so it is looked up among the scene's own
  // acts: one that this scene lacks is ignored.
  const [step, setStep] = useState<SceneStep>(
    startShot >= 0 ? 'shot' : (acts.find((act) => act === startAct) ?? 'overview'),
  );
  const { progress, saveAct, saveWordIndex } = useSceneProgress(scene);
  // Made once, in state: a new object at each render would forget which words this visit has
  // already rated.
  const [reviews] = useState(() => createVisitReviews(scene));
  // A scene that was finished on an earlier visit has rated its words: its summary is only looked at.
  const [isLookingBack, setLookingBack] = useState(progress.finished);
  useEffect(() => prefetchSceneImages(scene), [scene]);

  const { scenarioId } = scene;
  const openMission = scenarioId ? () => router.navigate(conversationHref({ scenarioId })) : null;
  const toOverview = () => setStep('overview');
  // After the last act there is no next one, and the way leads to the end.
  const goOnAfter = (act: SceneAct) => setStep(actAfter(acts, act) ?? 'end');

  // Doing an act ends the look back, so the end will rate the words again as for a normal visit.
  // Skipping doesn't come through here and leaves both the progress and the look back as they
  // were.
  function finish(act: SceneAct, score: number | null = null) {
    saveAct(act, score);
    setLookingBack(false);
    // The words of a scene with units get a step in between, which itself leads on to the act
    // after "words".
    if (act === 'words' && scene.units.length > 0) setStep('wordsDone');
    else goOnAfter(act);
  }

  // Uses `actAfter` like `goOnAfter`, so the button names the act that it opens. After "listen",
  // at index 0, it names act 2; after the last act, the summary.
  function labelAfter(act: SceneAct) {
    const next = actAfter(acts, act);
    if (!next) return t('scene.overview.summary');
    return t('scene.nextAct', { n: acts.indexOf(next) + 1, name: t(`scene.acts.${next}.title`) });
  }

  function drawStep() {
    switch (step) {
      case 'overview':
        return (
          <SceneOverview
            scene={scene}
            acts={acts}
            progress={progress}
            onOpen={setStep}
            onSummary={() => setStep('end')}
            onMission={openMission}
          />
        );
      case 'shot':
        return (
          <ListenStep scene={scene} startIndex={startShot} doneLabel={t('scene.overview.back')} onDone={toOverview} />
        );
      // Watching alone saves nothing: the act "listen" is finished only by the question after it.
      case 'listen':
        return <ListenStep scene={scene} onDone={() => setStep('question')} />;
      case 'question':
        return (
          <QuestionStep
            scene={scene}
            nextLabel={labelAfter('listen')}
            onDone={() => finish('listen')}
            onBack={() => setStep('listen')}
          />
        );
      case 'words':
        return (
          <WordsStep
            scene={scene}
            startIndex={resumeWordIndex(progress, scene.words.length)}
            onIndex={saveWordIndex}
            onKnown={reviews.known}
            onDone={() => {
              // Rates the words that weren't marked as known on their cards, now that the learner
              // has been through them.
              reviews.studied();
              finish('words');
            }}
          />
        );
      case 'wordsDone':
        return <WordsDoneStep scene={scene} nextLabel={labelAfter('words')} onNext={() => goOnAfter('words')} />;
      case 'cloze':
        return (
          <ClozeStep
            scene={scene}
            onMiss={(gap) => reviews.missed(gap, progress)}
            onDone={(score) => finish('cloze', score)}
          />
        );
      // Both speaking acts take the same props, so only the component differs. Here `step` is
      // narrowed to the two acts, which lets it serve as the act to save.
      case 'role':
      case 'turn': {
        const Step = step === 'role' ? RoleStep : TurnStep;
        return (
          <Step
            scene={scene}
            nextLabel={labelAfter(step)}
            onDone={(score) => finish(step, score)}
            onSkip={() => goOnAfter(step)}
          />
        );
      }
      // A look back only sends what still waits. Otherwise `sendRest` also sees to the words not
      // rated yet, depending on the acts done; with none done it adds nothing. The choice is made
      // when `save` is called, so a retry goes by the current state.
      case 'end':
        return (
          <EndStep
            scene={scene}
            addsWords={progress.done > 0}
            save={() => (isLookingBack ? reviews.send() : reviews.sendRest(progress))}
            onMission={openMission}
          />
        );
    }
  }

  // The key gives each step a new shield and new content, so no state is carried from one step to
  // the next. Going from "role" to "turn" or back to a step begins it afresh; what must last is
  // kept up here.
  return (
    <SceneNavContext value={{ acts, progress, toOverview }}>
      <TapShield key={step} style={styles.fill}>
        {drawStep()}
      </TapShield>
    </SceneNavContext>
  );
}

const styles = StyleSheet.create({ fill: { flex: 1 } });
