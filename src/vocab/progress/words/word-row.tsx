/*
 * Draws one word of a vocabulary list as a pressable row that opens its study card. The list's
 * status, not the word alone, decides the small line: new words show their tier, others show when
 * they are due, and relearning ones also how often they lapsed. The same texts feed the
 * accessibility hint, so what is seen and what is read out stay together.
 */
import { router } from 'expo-router';
import { memo } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { formatDate } from '@/core/formatters';
import { getTarget } from '@/core/target';
import { Pressable } from '@/platform/pressable';
import type { WordListItem, WordStatus } from '@/services/http/vocabulary/vocab.records';
import { Icon, Pill, Text } from '@/ui';
import { radii, usePalette } from '@/ui/theme';
import { wordMeaning } from '../../kit/meanings';

type WordRowProps = {
  word: WordListItem;
  status: WordStatus;
  /** The list's tier, to which the word's lesson can lead back. */
  tier: number | undefined;
};

// The list draws all its rows anew whenever it has scrolled on.
export const WordRow = memo(function WordRow({ word, status, tier }: WordRowProps) {
  const { t, i18n } = useTranslation();
  const { colors } = usePalette();
  const meaning = wordMeaning(t, word);
  const due = word.due && t('vocabWords.due', { date: formatDate(word.due, i18n.language) });
  // This is false unless the list's status is relearning, and the filter in the subtitle then
  // drops it.
  const lapses = status === 'relearning' && t('vocabWords.lapses', { count: word.lapses });
  // Tiers count from 0 but are shown from 1, so tier 0 reads as 1. In the other lists a word with
  // neither lapses nor a due date gives an empty string, which takes no line of its own.
  const subtitle =
    status === 'new' ? t('vocabWords.tier', { n: word.tier + 1 }) : [lapses, due].filter(Boolean).join(' · ');
  const kind = word.kind === 'chunk' && t('vocabWords.chunk');
  // Compared with undefined because tier 0 is a real tier that a truthiness test would lose. It
  // travels as text, as route params do.
  const params = tier === undefined ? { word: word.id } : { word: word.id, tier: String(tier) };

  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={t('vocabWords.studyA11y', { word: word.text, meaning })}
      accessibilityHint={[subtitle, kind, meaning, word.ipa].filter(Boolean).join('. ')}
      onPress={() => router.navigate({ pathname: '/vocab/card', params })}
      style={({ pressed }) => [
        styles.row,
        { backgroundColor: colors.surface, borderColor: colors.line, opacity: pressed ? 0.85 : 1 },
      ]}
    >
      <View style={styles.texts}>
        <Text weight="bold" language={getTarget()}>
          {word.text}
        </Text>
        <Text variant="small" tone="soft">
          {meaning}
        </Text>
        {word.ipa || subtitle ? (
          <Text variant="caption" tone="muted">
            {[word.ipa, subtitle].filter(Boolean).join('\n')}
          </Text>
        ) : null}
      </View>
      {kind && (
        <View>
          <Pill tone="neutral" label={kind} />
        </View>
      )}
      <Icon name="chevronRight" size={18} color={colors.muted} />
    </Pressable>
  );
});

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 10,
    marginBottom: 8,
    padding: 14,
    borderWidth: 1,
    borderRadius: radii.xl,
  },
  texts: { flex: 1, gap: 2 },
});
