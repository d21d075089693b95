/*
 * Lets the learner write one character on the pad, by tracing, with hints or from memory.
 * WritingPad reports its state after a stroke, and the copy kept here drives the stroke count, the
 * notes and the change from tools to the button that goes on. In the other direction, clearing and
 * hinting reach the pad through its handle. When a character written from memory is finished,
 * Comparison takes the pad's place.
 */
import { useRef, useState } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { NextView } from '@/block-kit';
import { getTarget } from '@/core/target';
import type { HandwriteChar, HandwriteTolerance } from '@/services/http/path/blocks.records';
import { Button, Icon, Text } from '@/ui';
import { usePalette } from '@/ui/theme';
import { type PadState, padClear, padFinished, strokesDone } from '../../pad/pad-state';
import { WritingPad, type WritingPadHandle } from '../../pad/writing-pad';
import { useNumeral } from '../../use-numeral';
import { AUTO_HINT_AFTER, LEVEL_IDS, strictOrderFor } from '../plan';
import { CharInfo } from './char-info';
import { Comparison } from './comparison';
import { DoneNote, StrokeNote } from './notes';

type WriteStepProps = {
  char: HandwriteChar;
  /**
   * The levels at which something is written. LEVEL_IDS turns the number into the name that the
   * branches and the translation keys go by.
   */
  level: 2 | 3 | 4;
  tolerance: HandwriteTolerance;
  side: number;
  nextLabel: string;
  /**
   * Handed straight to the pad. `onNext` comes later, from the button that appears once the
   * character is finished, so the learner can look at the result in between.
   */
  onComplete: (pad: PadState) => void;
  onNext: () => void;
  /**
   * Gets null when no stroke has been reported yet.
   */
  onSkip: (pad: PadState | null) => void;
};

export function WriteStep({ char, level, tolerance, side, nextLabel, onComplete, onNext, onSkip }: WriteStepProps) {
  const { t } = useTranslation();
  const { colors } = usePalette();
  const numeral = useNumeral();
  // Null while no pad is mounted: before the side is known, and once Comparison has replaced it.
  // Calls through it therefore use `?.`.
  const handle = useRef<WritingPadHandle>(null);
  // A copy of the state that the pad last reported, null until the first stroke. It outlives the
  // pad, so Comparison and DoneNote can still read it.
  const [pad, setPad] = useState<PadState | null>(null);
  // Carries the state itself rather than a yes or no, so that the parts below get a pad that is
  // known not to be null.
  const finished = pad && padFinished(pad) ? pad : null;
  // Decides what help there is. Tracing has the template and the guide, "hint" shows the character
  // beside its information and has a hint button and automatic hints, and "memory" blanks the
  // character and keeps it out of the pad's label too.
  const way = LEVEL_IDS[level];

  // Both sides have to be cleared: the pad through its handle, and the copy here, or the count and
  // the note would go on showing the old strokes. A copy that is still null stays null.
  function clear() {
    handle.current?.clear();
    setPad((before) => before && padClear(before));
  }
  return (
    <>
      <Text variant="small" tone="soft">
        {t(`handwrite.intro.${way}`)}
      </Text>
      {way === 'hint' && (
        <View style={styles.beside}>
          <Text variant="display" weight="regular" language={getTarget()} style={styles.char}>
            {char.c}
          </Text>
          <CharInfo char={char} />
        </View>
      )}
      {way === 'memory' && <CharInfo char={char} isBlanked />}
      <View style={styles.padArea}>
        {finished && way === 'memory' ? (
          <Comparison char={char} pad={finished} width={side} />
        ) : (
          side > 0 && (
            <WritingPad
              ref={handle}
              strokes={char.strokes}
              medians={char.medians}
              tolerance={tolerance}
              size={side}
              strictOrder={strictOrderFor(tolerance, char, level)}
              template={way === 'trace'}
              guide={way === 'trace'}
              autoHintAfter={way === 'hint' ? AUTO_HINT_AFTER : null}
              onStroke={(_event, state) => setPad(state)}
              onComplete={onComplete}
              accessibilityLabel={
                way === 'memory' ? t('handwrite.padLabelMemory') : t('handwrite.padLabel', { c: char.c })
              }
            />
          )
        )}
        <Text variant="caption" weight="semibold" tone="muted">
          {t('handwrite.strokeOf', { n: numeral(pad ? strokesDone(pad) : 0), total: numeral(char.medians.length) })}
        </Text>
        {!finished && <StrokeNote event={pad?.last ?? null} />}
      </View>
      {finished ? (
        <NextView style={styles.done}>
          <DoneNote c={char.c} pad={finished} />
          <Button label={nextLabel} onPress={onNext} />
        </NextView>
      ) : (
        <View style={styles.tools}>
          <Button label={t('handwrite.clear')} variant="secondary" size="xs" onPress={clear} style={styles.tool} />
          {way === 'hint' && (
            <Button
              label={t('handwrite.hint')}
              variant="secondary"
              size="xs"
              onPress={() => handle.current?.hint()}
              style={styles.tool}
            />
          )}
          <Button label={t('handwrite.skip')} variant="text" onPress={() => onSkip(pad)} style={styles.tool} />
        </View>
      )}
      {way === 'trace' && !finished && (
        <View style={styles.beside}>
          <Icon name="info" size={18} color={colors.muted} />
          <Text variant="caption" tone="muted" style={styles.tip}>
            {t('handwrite.traceTip')}
          </Text>
        </View>
      )}
    </>
  );
}

const styles = StyleSheet.create({
  beside: { flexDirection: 'row', alignItems: 'center', gap: 10 },
  char: { flexShrink: 0, fontSize: 56, lineHeight: 72 },
  padArea: { alignItems: 'center', gap: 4 },
  done: { gap: 10 },
  tools: { flexDirection: 'row', flexWrap: 'wrap', gap: 8 },
  tool: { flexGrow: 1 },
  tip: { flex: 1 },
});
