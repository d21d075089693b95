/*
 * Shows the learner's side of the role step: the line to say, which gives way to the scored result
 * once there is an answer. It keeps no state of its own, so `RoleStep` decides what is shown
 * through the props.
 */
import { useTranslation } from 'react-i18next';
import { StyleSheet } from 'react-native';
import { useTarget } from '@/core/target';
import type { SceneDetail } from '@/services/http/vocabulary/vocab-scenes.records';
import { Card, InView, Text } from '@/ui';
import { SayResultView, type SpokenAnswer } from '@/vocab';
import { RateSlider } from '@/voice/playback/rate-slider';
import { voiceOnly } from '../acts';
import { Verdict } from './verdict';

/**
 * `problem` hides the verdict when the latest take failed, while the result of an earlier answer
 * stays in view.
 */
type RoleSideProps = { scene: SceneDetail; watching: boolean; answer: SpokenAnswer | null; problem: boolean };

export function RoleSide({ scene, watching, answer, problem }: RoleSideProps) {
  const { t } = useTranslation();
  const [target] = useTarget();
  // Used only while the model plays: a voice-only scene has nothing to watch, so it asks for
  // listening.
  const listenFirst = voiceOnly(scene) ? 'scene.voiceOnly.roleListenFirst' : 'scene.role.watchFirst';
  return (
    <>
      <RateSlider compact />
      <Card style={styles.card}>
        <Text variant="overline" tone="muted">
          {t(watching ? listenFirst : 'scene.role.title')}
        </Text>
        <InView>
          {answer ? (
            <SayResultView result={answer.result} />
          ) : (
            <Text variant="lead" language={target}>
              {scene.role.say}
            </Text>
          )}
        </InView>
      </Card>
      {answer && !problem && <Verdict answer={answer} praise={t('scene.role.good')} />}
    </>
  );
}

const styles = StyleSheet.create({ card: { gap: 8 } });
