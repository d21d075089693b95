/*
 * Sets two drawings of equal size side by side, each with a caption: the strokes held in the pad's
 * state, and the model built from the character's own strokes and medians.
 */
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import type { HandwriteChar } from '@/services/http/path/blocks.records';
import { Text } from '@/ui';
import { Drawing, Glyph } from '../../pad/drawing/glyph';
import type { PadState } from '../../pad/pad-state';

/**
 * Used both to work out the halves and as the gap in the styles. The two must agree, or the pair
 * no longer fits its width.
 */
const GAP = 12;

/** What the learner wrote from memory, beside the model. */
export function Comparison({ char, pad, width }: { char: HandwriteChar; pad: PadState; width: number }) {
  const { t } = useTranslation();
  // Rounded down so that both halves and the gap stay within `width`: 301 gives 144 each, 300 in
  // all with the gap. The width has to be greater than the gap.
  const size = Math.floor((width - GAP) / 2);
  return (
    <View style={styles.pair}>
      <View style={[styles.half, { width: size }]}>
        <Drawing drawn={pad.drawn} size={size} />
        <Text variant="caption" tone="muted">
          {t('handwrite.compare.yours')}
        </Text>
      </View>
      <View style={[styles.half, { width: size }]}>
        <Glyph strokes={char.strokes} medians={char.medians} size={size} />
        <Text variant="caption" tone="muted">
          {t('handwrite.compare.model')}
        </Text>
      </View>
    </View>
  );
}

const styles = StyleSheet.create({ pair: { flexDirection: 'row', gap: GAP }, half: { alignItems: 'center', gap: 4 } });
