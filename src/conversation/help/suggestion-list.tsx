/*
 * Lists suggested replies as cards that play their sentence when pressed anywhere; the speaker
 * icon is only a sign and no button of its own. The parent decides what playing means, and whether
 * the cards are coloured for a dark ground.
 */
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { getTarget } from '@/core/target';
import { Pressable } from '@/platform/pressable';
import type { ReplySuggestion } from '@/services/http/conversation/conversation.records';
import { Icon, Text } from '@/ui';
import { radii, usePalette } from '@/ui/theme';
import { ON_DARK } from '../on-dark';

type SuggestionListProps = {
  items: readonly ReplySuggestion[];
  onPlay: (item: ReplySuggestion) => void;
  dark?: boolean;
  /**
   * Writes the length of each reply above it and also gives it to a screen reader as the hint.
   */
  withLengths?: boolean;
};

export function SuggestionList({ items, onPlay, dark = false, withLengths = false }: SuggestionListProps) {
  const { t } = useTranslation();
  const { colors } = usePalette();
  // The key joins length and text, so the same sentence may come once for each length, but two
  // items equal in both would clash.
  return (
    <View style={styles.list}>
      {items.map((item) => (
        <Pressable
          key={`${item.length} ${item.text}`}
          accessibilityRole="button"
          accessibilityLabel={t('convHelp.listenSuggestion', { text: item.text, gloss: item.gloss })}
          accessibilityHint={withLengths ? t(`convHelp.lengths.${item.length}`) : undefined}
          onPress={() => onPlay(item)}
          style={({ pressed }) => [
            styles.card,
            { backgroundColor: dark ? ON_DARK.faintFill : colors.chip, opacity: pressed ? 0.7 : 1 },
          ]}
        >
          <View style={styles.texts}>
            {withLengths && (
              <Text variant="overline" tone="primary">
                {t(`convHelp.lengths.${item.length}`)}
              </Text>
            )}
            <Text weight="semibold" tone={dark ? 'onDark' : 'ink'} language={getTarget()}>
              {item.text}
            </Text>
            <Text variant="caption" tone={dark ? 'onDarkMuted' : 'muted'}>
              {item.gloss}
            </Text>
          </View>
          <Icon name="speaker" size={20} color={dark ? ON_DARK.accent : colors.primaryInk} />
        </Pressable>
      ))}
    </View>
  );
}

/**
 * The texts take the width that the icon leaves, so a long reply wraps instead of pushing the icon
 * out of the card.
 */
const styles = StyleSheet.create({
  list: { gap: 8 },
  card: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    paddingHorizontal: 14,
    paddingVertical: 10,
    borderRadius: radii.lg,
  },
  texts: { flex: 1 },
});
