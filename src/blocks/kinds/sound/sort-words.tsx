/*
 * Draws one card for each word, with a button that plays it and one radio per sound group. It
 * keeps no state: the choices come in as `sorting`, a tap goes out through `onPick`, and the
 * parent's next render shows the new choice. The parent also counts `left`, which drives the line
 * under the cards and disappears at 0.
 */
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { formatInteger } from '@/core/formatters';
import { ownMember } from '@/core/own-member';
import { Pressable } from '@/platform/pressable';
import type { PathBlockOf } from '@/services/http/path/blocks.records';
import type { AnswersByKey } from '@/services/http/path/blocks-attempt.records';
import { Card, Text } from '@/ui';
import { choiceFrame } from '@/ui/forms/choice-frame';
import { radii, touch, usePalette } from '@/ui/theme';
import { WordButton } from './word-button';

/**
 * The words and groups are taken straight from the block, so their types follow its record.
 */
type SortWordsProps = Pick<PathBlockOf<'sound'>, 'words' | 'groups'> & {
  sorting: AnswersByKey;
  /**
   * Gets the word itself and not its place, because answers are stored under the word.
   */
  onPick: (word: string, ipa: string) => void;
  /** How many words aren't sorted yet. */
  left: number;
  /**
   * True while the answers are being sent, so that what is shown stays equal to what was
   * submitted.
   */
  locked: boolean;
};

/**
 * A second tap on another sound of the same word simply replaces the first, since there is no
 * local copy to clear.
 */
export function SortWords({ words, groups, sorting, onPick, left, locked }: SortWordsProps) {
  const { t, i18n } = useTranslation();
  const { colors } = usePalette();
  // Comes after the hooks, which must run in the same order on each render.
  if (words.length === 0) return null;
  return (
    <View style={styles.list}>
      <View>
        <Text accessibilityRole="header" weight="bold">
          {t('blockSound.sortTitle')}
        </Text>
        <Text variant="small" tone="muted">
          {t('blockSound.sortHint')}
        </Text>
      </View>
      {words.map((word, place) => (
        // biome-ignore lint/suspicious/noArrayIndexKey: a word may come twice.
        <Card key={place} padding={10} style={styles.word}>
          <View style={styles.sample}>
            <WordButton word={word} />
          </View>
          <View accessibilityRole="radiogroup" accessibilityLabel={word} style={styles.choices}>
            {groups.map(({ ipa }) => {
              // Looked up by word, so a word that comes twice shows the same choice on both cards.
              // An unsorted word gives undefined, which equals no `ipa`, and none of its radios is
              // selected. Reading `sorting[word]` directly would find an inherited function for a
              // word like "constructor".
              const selected = ownMember(sorting, word) === ipa;
              return (
                <Pressable
                  key={ipa}
                  accessibilityRole="radio"
                  accessibilityLabel={`${word}: /${ipa}/`}
                  accessibilityState={{ selected, checked: selected, disabled: locked }}
                  disabled={locked}
                  onPress={() => onPick(word, ipa)}
                  style={[styles.choice, choiceFrame(selected, colors, 2)]}
                >
                  <Text variant="bodyS" weight="bold" tone={selected ? 'primary' : 'soft'} style={styles.sound}>
                    /{ipa}/
                  </Text>
                </Pressable>
              );
            })}
          </View>
        </Card>
      ))}
      {left > 0 && (
        <Text variant="small" tone="muted">
          {t('blockSound.sortLeft', { count: left, n: formatInteger(left, i18n.language) })}
        </Text>
      )}
    </View>
  );
}

/**
 * The rows wrap, so on a narrow screen the radios move below the word instead of being cut off.
 */
const styles = StyleSheet.create({
  list: { gap: 8 },
  word: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', justifyContent: 'space-between', gap: 8 },
  // One width for short and long words, so that all cards break alike on a narrow phone.
  sample: { flexDirection: 'row', flexShrink: 1, minWidth: 140 },
  choices: { flexDirection: 'row', flexWrap: 'wrap', flexShrink: 1, gap: 6 },
  choice: {
    minWidth: touch.min + 4,
    minHeight: touch.min,
    alignItems: 'center',
    justifyContent: 'center',
    paddingHorizontal: 8,
    borderRadius: radii.md,
  },
  sound: { userSelect: 'none' },
});
