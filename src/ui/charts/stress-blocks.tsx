import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { readAsOne } from '@/platform/accessibility/read-as-one';
import { Text } from '../text';
import { radii, usePalette } from '../theme';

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
  const spoken = t('ui.stress', { row: rowLabel, syllable: syllables[stressedIndex] ?? '', n: stressedIndex + 1 });

  return (
    <View {...readAsOne(spoken)} style={styles.row}>
      <View style={styles.label}>
        <Text variant="caption" tone="muted">
          {rowLabel}
        </Text>
      </View>
      <View style={styles.blocks}>
        {syllables.map((syllable, index) =>
          index === stressedIndex ? (
            // biome-ignore lint/suspicious/noArrayIndexKey: a word can hold a syllable twice; only its place is its own.
            <View key={index} style={[styles.block, styles.stressed, { backgroundColor: color }]}>
              <Text variant="lead" weight="bold" tone="onPrimary">
                {syllable.toUpperCase()}
              </Text>
            </View>
          ) : (
            // biome-ignore lint/suspicious/noArrayIndexKey: as above.
            <View key={index} style={[styles.block, styles.plain, { backgroundColor: colors.line }]}>
              <Text variant="bodyS" tone="soft">
                {syllable}
              </Text>
            </View>
          ),
        )}
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'flex-end', gap: 10 },
  label: { width: 52, paddingBottom: 8 },
  // Long words go on in a second line on a narrow phone.
  blocks: { flexShrink: 1, flexDirection: 'row', flexWrap: 'wrap', alignItems: 'flex-end', gap: 6 },
  block: { alignItems: 'center', justifyContent: 'center', paddingHorizontal: 6, borderRadius: radii.sm },
  stressed: { minWidth: 64, height: 46 },
  plain: { minWidth: 56, height: 30 },
});
