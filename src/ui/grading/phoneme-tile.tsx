/*
 * Shows one graded sound between slashes, with an optional detail and caption below, all in the
 * colour of its level. The label, the box and the lines are prepared first and then put into a
 * pressable or a plain view, so both kinds look and read the same.
 */
import { useTranslation } from 'react-i18next';
import { StyleSheet, View, type ViewStyle } from 'react-native';
import { readAsOne } from '@/platform/accessibility/read-as-one';
import { Pressable } from '@/platform/pressable';
import type { PronunciationLevel } from '@/services/constants';
import { FittedText } from '../inside/fitted-text';
import { Text } from '../text';
import { radii, usePalette } from '../theme';
import { levelBox, useLevelLabel } from './level-style';

type PhonemeTileProps = {
  /** Without slashes. */
  ipa: string;
  level: PronunciationLevel;
  caption?: string;
  /**
   * Drawn but left out of the spoken label, unlike `caption`.
   */
  detail?: string;
  /** The tile's share of its row; 0 keeps it as wide as its content. */
  flex?: number;
  onPress?: () => void;
};

export function PhonemeTile({ ipa, level, caption, detail, flex = 1, onPress }: PhonemeTileProps) {
  const { t } = useTranslation();
  const levelLabel = useLevelLabel();
  const { levels } = usePalette();
  const color = levels[level].fg;
  const values = { ipa, level: levelLabel(level) };
  const spoken = caption ? t('ui.phonemeCaption', { ...values, caption }) : t('ui.phoneme', values);
  // Tiles with a `flex` of 1 and 2 share a row 1 to 2, because a basis of 0 leaves their content
  // out of the sum. At 0 the basis is the content's own width and the tile doesn't grow.
  const share: ViewStyle = { flexGrow: flex, flexShrink: 1, flexBasis: flex > 0 ? 0 : 'auto' };
  const box = [styles.tile, share, levelBox(level, 2, levels)];
  // Only a tile with a share has a width that the symbol can be fitted to. At 0 the width comes
  // from the content, so the symbol keeps its size on one line.
  const lines = (
    <>
      {flex > 0 ? (
        <FittedText text={`/${ipa}/`} variant="title" weight="bold" smallest={0.4} style={[styles.symbol, { color }]} />
      ) : (
        <Text variant="title" numberOfLines={1} style={{ color }}>
          {`/${ipa}/`}
        </Text>
      )}
      {detail ? (
        <Text variant="caption" weight="semibold" style={[styles.note, { color }]}>
          {detail}
        </Text>
      ) : null}
      {caption ? (
        <Text variant="micro" weight="semibold" style={[styles.note, { color }]}>
          {caption}
        </Text>
      ) : null}
    </>
  );

  return onPress ? (
    <Pressable accessibilityRole="button" accessibilityLabel={spoken} onPress={() => onPress()} style={box}>
      {lines}
    </Pressable>
  ) : (
    <View {...readAsOne(spoken)} style={box}>
      {lines}
    </View>
  );
}

const styles = StyleSheet.create({
  tile: {
    minWidth: 0,
    alignItems: 'center',
    gap: 1,
    paddingHorizontal: 6,
    paddingVertical: 10,
    borderRadius: radii.md,
  },
  symbol: { alignSelf: 'stretch', textAlign: 'center' },
  note: { textAlign: 'center' },
});
