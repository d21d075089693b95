/*
 * Shows the word statuses as a row of tabs, each with its count once counts are there. The
 * component keeps no selection of its own: `selected` comes in, a press goes out through `onOpen`,
 * and the marked tab changes when the parent passes a new value.
 */
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { formatInteger } from '@/core/formatters';
import { Pressable } from '@/platform/pressable';
import type { WordListPage, WordStatus } from '@/services/http/vocabulary/vocab.records';
import { Text } from '@/ui';
import { choiceFrame } from '@/ui/forms/choice-frame';
import { radii, touch, usePalette } from '@/ui/theme';

/**
 * The order here is the order of the tabs. Each entry is also a key into `counts` and the last
 * part of a translation key, so a new status needs both.
 */
export const WORD_STATUSES = ['learned', 'reviewing', 'relearning', 'new'] as const;

type StatusTabsProps = {
  selected: WordStatus;
  /**
   * Without counts the tabs show their labels alone. The check is on the whole object, so a count
   * of 0 is still shown.
   */
  counts?: WordListPage['counts'];
  /**
   * Also called for the tab that is already selected, so the receiver has to cope with the same
   * status again.
   */
  onOpen: (status: WordStatus) => void;
};

export function StatusTabs({ selected, counts, onOpen }: StatusTabsProps) {
  const { t, i18n } = useTranslation();
  const { colors } = usePalette();
  return (
    <View accessibilityRole="tablist" style={styles.tabs}>
      {WORD_STATUSES.map((status) => (
        <Pressable
          key={status}
          accessibilityRole="tab"
          accessibilityState={{ selected: status === selected }}
          onPress={() => onOpen(status)}
          style={[styles.tab, choiceFrame(status === selected, colors, 2)]}
        >
          <Text variant="small" weight="semibold" tone={status === selected ? 'primary' : 'ink'}>
            {t(`vocabWords.status.${status}`)}
          </Text>
          {counts && (
            <Text variant="small" tone="muted" style={styles.count}>
              {formatInteger(counts[status], i18n.language)}
            </Text>
          )}
        </Pressable>
      ))}
    </View>
  );
}

/**
 * `minHeight` keeps a tab large enough to touch while larger text can still make it taller.
 */
const styles = StyleSheet.create({
  tabs: { flexDirection: 'row', flexWrap: 'wrap', gap: 8 },
  tab: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 6,
    minHeight: touch.min,
    paddingHorizontal: 14,
    borderRadius: radii.pill,
  },
  count: { fontVariant: ['tabular-nums'] },
});
