/*
 * Draws one graded word as a chip, with its `ipa` below when there is one. The level decides both
 * the box, through `levelBox`, and the text colour, and its label joins the word in what a screen
 * reader says. The same lines then go into one of two shells, depending on whether a press handler
 * was given.
 */
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { getTarget } from '@/core/target';
import { readAsOne } from '@/platform/accessibility/read-as-one';
import { Pressable } from '@/platform/pressable';
import type { PronunciationLevel } from '@/services/constants';
import { Text } from '../text';
import { radii, usePalette } from '../theme';
import { levelBox, useLevelLabel } from './level-style';

type WordChipProps = {
  word: string;
  ipa?: string;
  level: PronunciationLevel;
  onPress?: () => void;
};

export function WordChip({ word, ipa, level, onPress }: WordChipProps) {
  const { t } = useTranslation();
  const levelLabel = useLevelLabel();
  const { levels } = usePalette();
  const box = [styles.chip, levelBox(level, 2, levels)];
  const color = levels[level].fg;
  const values = { word, level: levelLabel(level) };
  const lines = (
    <>
      <Text variant="lead" weight="bold" language={getTarget()} style={[styles.word, { color }]}>
        {word}
      </Text>
      {ipa ? (
        <Text variant="micro" style={{ color }}>
          {ipa}
        </Text>
      ) : null}
    </>
  );

  // Without a handler the chip is plain content, so it is read as one text and not announced as a
  // button. The spoken values hold only word and level; `ipa` reaches a screen reader as the hint
  // of the button below.
  if (!onPress) {
    return (
      <View {...readAsOne(t('ui.word', values))} style={box}>
        {lines}
      </View>
    );
  }
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={t('ui.wordTap', values)}
      accessibilityHint={ipa}
      onPress={() => onPress()}
      style={({ pressed }) => [box, { opacity: pressed ? 0.7 : 1 }]}
    >
      {lines}
    </Pressable>
  );
}

const styles = StyleSheet.create({
  chip: { maxWidth: '100%', alignItems: 'center', paddingHorizontal: 9, paddingVertical: 4, borderRadius: radii.sm },
  word: { maxWidth: '100%', lineHeight: 22, textAlign: 'center' },
});
