/*
 * Shows a few of the scene's target words as chips and sums up the rest in a last chip with their
 * number. A word counts as used when its wordId is in the set from the parent, which changes both
 * its look and its spoken label.
 */
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { getTarget } from '@/core/target';
import { readAsOne } from '@/platform/accessibility/read-as-one';
import type { TargetWord } from '@/services/http/conversation/conversation.records';
import { Icon, Text } from '@/ui';
import { radii, usePalette } from '@/ui/theme';
import { ON_DARK } from '../on-dark';

const SHOWN = 4;

type TargetWordChipsProps = { words: readonly TargetWord[]; used: ReadonlySet<string> };

/** The words that the scene is there to practise, the used ones first. */
export function TargetWordChips({ words, used }: TargetWordChipsProps) {
  const { t } = useTranslation();
  if (words.length === 0) return null;
  const isUsed = ({ wordId }: TargetWord) => used.has(wordId);
  // Both filters keep the given order. Of six words with only the fifth used, the chips show the
  // fifth, first, second and third, and count becomes 2.
  const shown = [...words.filter(isUsed), ...words.filter((word) => !isUsed(word))].slice(0, SHOWN);
  // This is zero with SHOWN words or fewer, and the last chip is then left out.
  const count = words.length - shown.length;

  return (
    <View role="group" accessibilityLabel={t('convHelp.targetWords')} style={styles.row}>
      {shown.map((word) => (
        <Chip
          key={word.wordId}
          text={word.text}
          language={getTarget()}
          isUsed={isUsed(word)}
          label={t(isUsed(word) ? 'convHelp.wordUsed' : 'convHelp.wordNotYet', { word: word.text })}
        />
      ))}
      {count > 0 && <Chip text={t('convHelp.moreWords', { count })} label={t('convHelp.moreWordsLabel', { count })} />}
    </View>
  );
}

/**
 * The language is given for target words only; the chip with the number is in the app's own
 * language.
 */
type ChipProps = { text: string; label: string; language?: string; isUsed?: boolean };

function Chip({ text, label, language, isUsed = false }: ChipProps) {
  const { colors } = usePalette();
  // The label replaces the bare text for a screen reader, as colour and check mark alone wouldn't
  // tell it whether the word was used.
  return (
    <View {...readAsOne(label)} style={[styles.chip, { backgroundColor: isUsed ? colors.okBg : ON_DARK.faintFill }]}>
      {isUsed && <Icon name="check" size={13} strokeWidth={3} color={colors.ok} />}
      <Text variant="caption" weight="semibold" tone={isUsed ? 'ok' : 'onDarkMuted'} language={language}>
        {text}
      </Text>
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', flexWrap: 'wrap', gap: 6 },
  chip: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 4,
    paddingHorizontal: 9,
    paddingVertical: 4,
    borderRadius: radii.pill,
  },
});
