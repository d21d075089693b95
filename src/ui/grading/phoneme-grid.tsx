/*
 * Lays out sounds as a wrapping grid of equally large buttons, each coloured by its level. The
 * box, the symbol and the spoken label of a cell all follow from its `level`, and a press hands
 * the cell object itself back to the caller.
 */
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { Pressable } from '@/platform/pressable';
import type { PronunciationLevel } from '@/services/constants';
import { FittedText } from '../inside/fitted-text';
import { radii, touch, usePalette } from '../theme';
import { levelBox, useLevelLabel } from './level-style';

type PhonemeCell = {
  /** Without slashes. */
  ipa: string;
  level: PronunciationLevel;
};

type PhonemeGridProps<Cell extends PhonemeCell> = {
  cells: readonly Cell[];
  /**
   * Optional: without it a press on a cell has no effect.
   */
  onPressCell?: (cell: Cell) => void;
};

/**
 * Generic over the cell, so a caller can add fields of its own, such as a place in the word, and
 * get them back with their types in `onPressCell`.
 */
export function PhonemeGrid<Cell extends PhonemeCell>({ cells, onPressCell }: PhonemeGridProps<Cell>) {
  const { t } = useTranslation();
  const levelLabel = useLevelLabel();
  // Used for the box and the symbol alike, so both stay in the same palette.
  const { levels } = usePalette();
  return (
    <View style={styles.grid}>
      {cells.map((cell, index) => (
        <Pressable
          // biome-ignore lint/suspicious/noArrayIndexKey: a word can hold a sound several times; only its place is its own.
          key={index}
          accessibilityRole="button"
          accessibilityLabel={t('ui.phoneme', { ipa: cell.ipa, level: levelLabel(cell.level) })}
          onPress={() => onPressCell?.(cell)}
          style={[styles.cell, levelBox(cell.level, 2, levels)]}
        >
          <FittedText
            text={cell.ipa}
            variant="lead"
            weight="bold"
            smallest={0.5}
            style={[styles.symbol, { color: levels[cell.level].fg }]}
          />
        </Pressable>
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  grid: { flexDirection: 'row', flexWrap: 'wrap', gap: 8 },
  cell: { width: 51, height: touch.min, justifyContent: 'center', paddingHorizontal: 2, borderRadius: radii.sm },
  symbol: { textAlign: 'center' },
});
