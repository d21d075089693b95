/*
 * Presents a character to look at before it is written. With strokes, WrittenModel animates them
 * and a button replays them; without, the character is set as plain text on a card. CharInfo and
 * the button to go on follow in both cases. A replay only raises a counter here, which reaches the
 * animation as `run`.
 */
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { getTarget } from '@/core/target';
import type { HandwriteChar } from '@/services/http/path/blocks.records';
import { Button, Card, Text } from '@/ui';
import { Glyph } from '../../pad/drawing/glyph';
import { useStrokeAnimation } from '../../pad/drawing/use-stroke-animation';
import { useNumeral } from '../../use-numeral';
import { CharInfo } from './char-info';

/**
 * While `side` is 0 the model is left out, but the text, the information and the buttons are there
 * already.
 */
type ViewStepProps = { char: HandwriteChar; hasStrokes: boolean; side: number; nextLabel: string; onNext: () => void };

export function ViewStep({ char, hasStrokes, side, nextLabel, onNext }: ViewStepProps) {
  const { t } = useTranslation();
  // Counts presses. The number is never shown; it matters only that it differs from the one
  // before.
  const [replays, setReplays] = useState(0);
  return (
    <>
      <Text variant="small" tone="soft">
        {t(hasStrokes ? 'handwrite.intro.view' : 'handwrite.noStrokes')}
      </Text>
      {side > 0 && (
        <View style={styles.model}>
          {hasStrokes ? (
            <WrittenModel char={char} side={side} run={replays} />
          ) : (
            <Card padding={0} style={[styles.plain, { width: side, minHeight: side * 0.6 }]}>
              <Text variant="display" weight="regular" language={getTarget()} style={styles.char}>
                {char.c}
              </Text>
            </Card>
          )}
        </View>
      )}
      <CharInfo char={char} />
      <View style={styles.buttons}>
        <Button label={nextLabel} onPress={onNext} />
        {hasStrokes && <Button label={t('handwrite.replay')} variant="text" onPress={() => setReplays(replays + 1)} />}
      </View>
    </>
  );
}

/** Apart from the step, because it is drawn thirty times a second. */
function WrittenModel({
  char: { c, strokes, medians },
  side,
  run,
}: {
  /**
   * Comes with strokes: ViewStep uses this component only where `hasStrokes` is set, and only with
   * a side above 0.
   */
  char: HandwriteChar;
  side: number;
  run: number;
}) {
  const { t } = useTranslation();
  const numeral = useNumeral();
  // The hook has to be called here and not in ViewStep, or each new value would draw the
  // information and the buttons again as well.
  const progress = useStrokeAnimation(strokes.length, run, true);
  return (
    <Glyph
      strokes={strokes}
      medians={medians}
      size={side}
      progress={progress}
      numbers={numeral}
      accessibilityLabel={t('handwrite.modelLabel', { c })}
    />
  );
}

const styles = StyleSheet.create({
  model: { alignItems: 'center' },
  plain: { alignItems: 'center', justifyContent: 'center' },
  char: { fontSize: 96, lineHeight: 120 },
  buttons: { gap: 4 },
});
