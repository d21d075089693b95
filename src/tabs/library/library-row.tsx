/*
 * Draws one text of the library list as a card that links to its screen. The kind picks the icon
 * and its colour, the state picks the tone of the pill, and the length and status lines are each
 * built once, to serve both the eye and the screen reader.
 */
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { formatInteger } from '@/core/formatters';
import type { LibraryItem } from '@/services/http/home/library.records';
import { PATH_ROUTES } from '@/shell/navigation/path-routes';
import { IconTile, Pill, Text } from '@/ui';
import { spoken } from '@/ui/spoken';
import { usePalette } from '@/ui/theme';
import { CardButton } from '../links';
import { KINDS } from './kinds';

/**
 * `state` indexes this directly, so a new state needs an entry here as well as a `library.state`
 * text.
 */
const TONES = { new: 'neutral', opened: 'primary', finished: 'ok' } as const;

export function LibraryRow({
  item: { id, kind, title, summary, words, minutes, state, score },
}: {
  item: LibraryItem;
}) {
  const { t, i18n } = useTranslation();
  const { colors, skills } = usePalette();
  const { icon, skill } = KINDS[kind];
  // Follows the language of the interface, not that of the text.
  const whole = (value: number) => formatInteger(value, i18n.language);
  const length = t('library.meta', { words: whole(words), minutes: whole(minutes) });
  // The score is a fraction: 2 of 3 right gives 0.667 and shows as 67. A score of 0 is shown too,
  // as only null is ruled out; a finished text without a score falls back to the name of its
  // state.
  const status =
    state === 'finished' && score !== null
      ? t('library.scoreShort', { percent: Math.round(score * 100) })
      : t(`library.state.${state}`);
  // The label gives kind, title and status; the length and the summary follow as the hint, so the
  // screen reader names the text before its details.
  return (
    <CardButton
      href={PATH_ROUTES.libraryItem(id)}
      label={`${t(`library.kind.${kind}`)}. ${title}. ${status}`}
      hint={spoken(length, summary)}
      style={styles.row}
    >
      <IconTile icon={icon} pair={{ fg: skills[skill].fg, bg: colors.chip }} />
      <View style={styles.texts}>
        <Text weight="bold">{title}</Text>
        {summary ? (
          <Text variant="small" tone="muted" numberOfLines={2}>
            {summary}
          </Text>
        ) : null}
        <View style={styles.facts}>
          <Text variant="caption" tone="muted">
            {length}
          </Text>
          <Pill tone={TONES[state]} label={status} />
        </View>
      </View>
    </CardButton>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', gap: 12 },
  texts: { flex: 1, gap: 4 },
  facts: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', columnGap: 8, rowGap: 4 },
});
