/*
 * Leads through a scene's gaps one by one and ends with the share that was right at the first
 * pick: 3 of 4 gives 0.75. A first pick that is wrong goes to `onMiss` at once and adds nothing to
 * the score.
 */
import { useState } from 'react';
import { StyleSheet } from 'react-native';
import type { SceneCloze, SceneDetail } from '@/services/http/vocabulary/vocab-scenes.records';
import { TapShield } from '@/ui';
import { Gap } from './gap';

type ClozeStepProps = {
  /** One with gaps: no other has this act. */
  scene: SceneDetail;
  onMiss: (gap: SceneCloze) => void;
  onDone: (score: number) => void;
};

export function ClozeStep({ scene, onMiss, onDone }: ClozeStepProps) {
  // Also the key of the view around the gap, so that each gap starts with fresh state.
  const [index, setIndex] = useState(0);
  const [rightAtOnce, setRightAtOnce] = useState(0);
  const gap = scene.cloze[index];
  if (!gap) return null;

  return (
    <TapShield key={index} style={styles.fill}>
      <Gap
        scene={scene}
        gap={gap}
        onFirstPick={(isRight) => (isRight ? setRightAtOnce(rightAtOnce + 1) : onMiss(gap))}
        onNext={() => (index + 1 < scene.cloze.length ? setIndex(index + 1) : onDone(rightAtOnce / scene.cloze.length))}
      />
    </TapShield>
  );
}

const styles = StyleSheet.create({ fill: { flex: 1 } });
