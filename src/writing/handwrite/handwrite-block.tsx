import { useState } from 'react';
import { View } from 'react-native';
import { type BlockKindProps, useBlockDraft } from '@/block-kit';
import { padSize } from '../pad/writing-pad';
import { HandIn } from './hand-in';
import { planSteps } from './plan';
import { FROM_THE_BEGINNING, restoreProgress } from './progress';
import { Practice } from './steps/practice';

/** The learner writes a few characters, each from watching to memory. All of it is handed in at the end. */
export function HandwriteBlock({ block, submit, onDone, isSingleTry }: BlockKindProps<'handwrite'>) {
  const { initial, save } = useBlockDraft();
  const { chars, steps } = planSteps(block);
  const [attempt, setAttempt] = useState(0);
  const [start, setStart] = useState(() => restoreProgress(block, initial));
  const [entries, setEntries] = useState(start.index < steps.length ? null : start.entries);
  const [width, setWidth] = useState(0);

  function restart() {
    setStart(FROM_THE_BEGINNING);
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
        <Practice
          block={block}
          start={start}
          side={width > 0 ? padSize(width) : 0}
          isOpening={attempt === 0}
          onProgress={save}
          onOver={setEntries}
        />
      )}
    </View>
  );
}
