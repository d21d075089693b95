/*
 * Shows a word as a row of syllable blocks in which the stressed one is taller, bolder, coloured
 * and in capitals. The index of the stressed syllable drives both the look of the blocks and the
 * sentence handed to the screen reader, so the two agree. Widths are estimated from the letter
 * count before layout; FittedText then gets the text to fit in the block.
 */
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { readAsOne } from '@/platform/accessibility/read-as-one';
import { FittedText } from '../inside/fitted-text';
import { Text } from '../text';
import { radii, usePalette } from '../theme';

/**
 * The first three values size the block; the others are passed on as text props. PLAIN needs the
 * same keys, since one destructuring serves both.
 */
const STRESSED = {
  height: 46,
  minWidth: 64,
  letterWidth: 13,
  variant: 'lead',
  weight: 'bold',
  tone: 'onPrimary',
} as const;
const PLAIN = { height: 30, minWidth: 56, letterWidth: 9, variant: 'bodyS', weight: 'regular', tone: 'soft' } as const;

type StressBlocksProps = {
  rowLabel: string;
  syllables: readonly string[];
  stressedIndex: number;
  /** Fills the stressed block. */
  color: string;
};

export function StressBlocks({ rowLabel, syllables, stressedIndex, color }: StressBlocksProps) {
  const { t } = useTranslation();
  const { colors } = usePalette();
  // The index counts from 0 but the sentence from 1, so index 1 is announced with n = 2. An index
  // outside the list gives an empty syllable here and leaves every block plain.
  const spoken = t('ui.stress', { row: rowLabel, syllable: syllables[stressedIndex] ?? '', n: stressedIndex + 1 });

  return (
    <View {...readAsOne(spoken)} style={styles.row}>
      <View style={styles.label}>
        <Text variant="caption" tone="muted">
          {rowLabel}
        </Text>
      </View>
      <View style={styles.blocks}>
        {syllables.map((syllable, index) => {
          const isStressed = index === stressedIndex;
          const { height, minWidth, letterWidth, ...type } = isStressed ? STRESSED : PLAIN;
          // A guess at the needed width: a stressed syllable of 8 letters asks for 12 + 8 * 13 =
          // 116, one of 2 letters for 38 and so gets the minimum of 64. As a flex basis it may
          // still shrink when the row is too narrow.
          const flexBasis = Math.max(minWidth, 12 + syllable.length * letterWidth);
          return (
            <View
              // biome-ignore lint/suspicious/noArrayIndexKey: a word can hold a syllable twice; only its place is its own.
              key={index}
              style={[styles.block, { height, flexBasis, backgroundColor: isStressed ? color : colors.line }]}
            >
              <FittedText
                {...type}
                text={isStressed ? syllable.toUpperCase() : syllable}
                smallest={0.5}
                style={styles.syllable}
              />
            </View>
          );
        })}
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'flex-end', gap: 10 },
  label: { width: 52, paddingBottom: 8 },
  blocks: { flex: 1, flexDirection: 'row', alignItems: 'flex-end', gap: 6 },
  // The blocks of a long word give way together: in a second line the stress would no longer stand out.
  block: { flexShrink: 1, justifyContent: 'center', paddingHorizontal: 2, borderRadius: radii.sm },
  syllable: { textAlign: 'center' },
});
