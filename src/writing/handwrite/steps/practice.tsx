/*
 * Runs one attempt at a handwriting block, from the step in `start` to the last. Levels 0 and 1 go
 * to ViewStep, higher ones to WriteStep, and their callbacks come back here to add an entry,
 * report progress and move on. The index is part of the key on NextView, so each step is mounted
 * afresh and keeps nothing of the one before.
 */
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { NextView } from '@/block-kit';
import { activeNow } from '@/core/active-time';
import type { PathBlockOf } from '@/services/http/path/blocks.records';
import { Text } from '@/ui';
import { useIsLowWindow } from '@/ui/layout/window-class';
import { LevelChips } from '../../level-chips';
import type { PadState } from '../../pad/pad-state';
import { useNumeral } from '../../use-numeral';
import { entryOf, LEVEL_IDS, type LevelEntry, levelsOf, nextCharStep, planSteps } from '../plan';
import type { Progress } from '../progress';
import { ViewStep } from './view-step';
import { WriteStep } from './write-step';

type PracticeProps = {
  block: PathBlockOf<'handwrite'>;
  /** The pad's side; 0 until the width is known. */
  side: number;
  isOpening: boolean;
  /**
   * Where the attempt is taken up. The state copies it on the first render only, so a later value
   * does not move the learner.
   */
  start: Progress;
  /** A step is done, and its entry gathered. */
  onProgress: (progress: Progress) => void;
  /**
   * Called after `onProgress`, with the same entries, once no step is left.
   */
  onOver: (entries: readonly LevelEntry[]) => void;
};

/** Leads through the steps of one attempt, and gathers an entry for each. */
export function Practice({ block, side, isOpening, start, onProgress, onOver }: PracticeProps) {
  const { t } = useTranslation();
  const numeral = useNumeral();
  const isLow = useIsLowWindow();
  // `index` counts into this plan, so the same block has to give the same steps on each render,
  // and when earlier progress is taken up.
  const { chars, steps } = planSteps(block);
  // The clock starts anew here, whatever `start` holds: time is measured from when the step is
  // shown.
  const [{ index, startedAt, entries }, setProgress] = useState(() => ({ ...start, startedAt: activeNow() }));
  const step = steps[index];
  const char = step && chars[step.char];
  // An index past the last step, as reported when an attempt ends, draws nothing.
  if (!step || !char) return null;
  const { level } = step;
  // Holds only for the step the attempt began with. In a low window the writing levels, 2 and up,
  // are excepted, because the pad needs the room.
  const keepsTitleInView = isOpening && index === start.index && !(isLow && level >= 2);
  const nextLabel = t(index === steps.length - 1 ? 'handwrite.finish' : 'handwrite.next');

  // Level 0 leaves no entry. The result is a new list, and nothing is stored until a caller passes
  // it on.
  const withEntry = (pad: PadState | null, skipped = false) =>
    level === 0 ? entries : [...entries, entryOf(char, level, pad, activeNow() - startedAt, skipped)];
  // Progress is reported before the choice, so the end is reported too: with 5 steps, moving to 5
  // reports index 5 and then calls `onOver`, while the step on screen stays the last.
  function moveTo(next: number, gathered: readonly LevelEntry[]) {
    onProgress({ index: next, entries: gathered });
    if (next < steps.length) setProgress({ index: next, startedAt: activeNow(), entries: gathered });
    else onOver(gathered);
  }
  /** The learner still looks at what they have written. */
  function complete(pad: PadState) {
    // The step counts as done at once, so the reported index is already the next one, while the
    // state keeps the present one on screen. The entry is stored now, which is why WriteStep's
    // `onNext` passes `entries` as they are: adding again would count the step twice.
    const gathered = withEntry(pad);
    onProgress({ index: index + 1, entries: gathered });
    setProgress({ index, startedAt, entries: gathered });
  }

  const header = (
    <View style={styles.header}>
      <Text variant="overline" tone="muted">
        {t('handwrite.charOf', { n: numeral(step.char + 1), total: numeral(chars.length) })}
      </Text>
      {level !== 0 && (
        <LevelChips
          levels={levelsOf(block)}
          current={level}
          nameOf={(one) => t(`handwrite.level.${LEVEL_IDS[one]}`)}
          ticksLower
        />
      )}
    </View>
  );
  return (
    <View style={styles.step}>
      {/* The page scrolls to what follows: a small phone needs its room for the pad. */}
      {isLow && header}
      {/* The pad comes once the width is known. */}
      <NextView key={side > 0 ? index : 'unmeasured'} isOpening={keepsTitleInView || side === 0} style={styles.step}>
        {!isLow && header}
        {level === 0 || level === 1 ? (
          <ViewStep
            char={char}
            hasStrokes={level === 1}
            side={side}
            nextLabel={nextLabel}
            onNext={() => moveTo(index + 1, withEntry(null))}
          />
        ) : (
          <WriteStep
            char={char}
            level={level}
            tolerance={block.tolerance}
            side={side}
            nextLabel={nextLabel}
            onComplete={complete}
            onNext={() => moveTo(index + 1, entries)}
            onSkip={(pad) => moveTo(nextCharStep(steps, index), withEntry(pad, true))}
          />
        )}
      </NextView>
    </View>
  );
}

const styles = StyleSheet.create({ step: { gap: 10 }, header: { gap: 6 } });
