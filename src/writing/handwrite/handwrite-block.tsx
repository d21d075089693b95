import { useState } from 'react';
import { View } from 'react-native';
import { type BlockKindProps, useBlockDraft } from '@/block-kit';
import { padSize } from '../pad/writing-pad';
import { HandIn } from './hand-in';
import { type LevelEntry, planSteps } from './plan';
import { Practice } from './steps/practice';

/** The learner writes a few characters, each from watching to memory. All of it is handed in at the end. */
export function HandwriteBlock({ block, submit, onDone, isSingleTry }: BlockKindProps<'handwrite'>) {
  const { noteEntry } = useBlockDraft();
  const { chars, steps } = planSteps(block);
  const [attempt, setAttempt] = useState(0);
  const [entries, setEntries] = useState<readonly LevelEntry[] | null>(null);
  const [width, setWidth] = useState(0);

  function restart() {
    noteEntry();
    setEntries(null);
    setAttempt(attempt + 1);
  }
  return (
    // A screen that another one covers may measure as nothing; the pad must not lose its strokes over that.
    <View onLayout={({ nativeEvent: { layout } }) => layout.width > 0 && setWidth(layout.width)}>
      {entries || steps.length === 0 ? (
        <HandIn
          key={attempt}
          chars={chars}
          entries={entries ?? []}
          submit={submit}
          onDone={onDone}
          onRestart={isSingleTry ? undefined : restart}
        />
      ) : (
        <Practice block={block} side={width > 0 ? padSize(width) : 0} isOpening={attempt === 0} onOver={setEntries} />
      )}
    </View>
  );
}
