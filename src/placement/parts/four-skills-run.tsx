import { useState } from 'react';
import { StyleSheet } from 'react-native';
import type { PlacementPart } from '@/services/http/placement/placement.records';
import { TapShield } from '@/ui';
import { runStanding } from '../run-standing';
import { partsOf, type Test } from '../whats-left';
import type { PartActions } from './part';
import { TestPart } from './test-part';

type FourSkillsRunProps = Omit<PartActions, 'part'> & {
  test: Test;
  /** The parts to run, when the others of the test lie behind the learner. */
  parts?: readonly PlacementPart[];
  /** Without it, an early exit leads on to the next part. */
  onEarlyExit?: () => void;
};

/** Several parts, one after another within one screen. */
export function FourSkillsRun({ test, parts = partsOf(test), onDone, onEarlyExit, ...ways }: FourSkillsRunProps) {
  const [place, setPlace] = useState(0);
  const id = parts[place];
  if (id === undefined) return null;

  const all = partsOf(test);
  const advance = () => (place + 1 < parts.length ? setPlace(place + 1) : onDone());
  return (
    <TapShield key={place} style={styles.fill}>
      <TestPart
        {...ways}
        id={id}
        test={test}
        part={{ n: all.indexOf(id) + 1, total: all.length }}
        onDone={advance}
        onCantRead={ways.onSkip}
        onEarlyExit={() => {
          runStanding.stop();
          (onEarlyExit ?? advance)();
        }}
      />
    </TapShield>
  );
}

const styles = StyleSheet.create({ fill: { flex: 1 } });
