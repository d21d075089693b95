/*
 * Shows how many cards are due, by kind, and offers to review them. The tiles and the button read
 * the same counts, so the number on the button is the sum of the tiles. When nothing is due a card
 * with a short text takes the place of the button, while the tiles stay and show zeros.
 */
import { useRouter } from 'expo-router';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { toTenths } from '@/core/formatters';
import { readAsOne } from '@/platform/accessibility/read-as-one';
import type { ReviewQueue } from '@/services/http/vocabulary/review-queue.records';
import { SCREENS } from '@/shell/navigation/screens';
import { Card, PathButton, Text } from '@/ui';
import { radii, usePalette } from '@/ui/theme';
import { TABULAR } from '../figures';

export function DueCards({ counts, minutes }: Pick<ReviewQueue, 'counts' | 'minutes'>) {
  const { t } = useTranslation();
  const { colors, skills } = usePalette();
  const router = useRouter();
  // Characters are always added, even though their tile is left out at 0, since a zero doesn't
  // change the sum.
  const due = counts.words + counts.grammar + counts.sounds + counts.chars;
  const brand = { fg: colors.primaryInk, bg: colors.primarySoft };
  // `as const` keeps each kind as a literal, which lets it index `counts` and complete a
  // translation key under type checking. Words have no skill colours to borrow and take the brand
  // pair.
  const tiles = [
    { kind: 'words', pair: brand },
    { kind: 'grammar', pair: skills.writing },
    { kind: 'sounds', pair: skills.speaking },
    // Most languages have no characters to learn.
    ...(counts.chars > 0 ? [{ kind: 'chars', pair: skills.reading } as const] : []),
  ] as const;
  // Two tiles of 40% fit in a row and a third would need 120%, so four wrap into two rows and grow
  // to fill them. With a basis of 0 three tiles share one row evenly. The button never promises
  // less than a minute: 0 minutes for 1 card reads as 1 minute, and 2.5333 as 2.5.
  return (
    <>
      <View style={styles.tiles}>
        {tiles.map(({ kind, pair }) => (
          <CountTile
            key={kind}
            value={counts[kind]}
            label={t(`reviewTab.count.${kind}`)}
            pair={pair}
            // Four of them stand two by two.
            basis={tiles.length > 3 ? '40%' : 0}
          />
        ))}
      </View>
      {due > 0 ? (
        <PathButton
          raised
          label={t('reviewTab.start', {
            cards: t('reviewTab.cards', { count: due }),
            minutes: t('units.minutes', { count: Math.max(1, toTenths(minutes)) }),
          })}
          onPress={() => router.navigate(SCREENS.review.href)}
        />
      ) : (
        <Card>
          <Text variant="bodyS" tone="soft">
            {t('reviewTab.nothingDue')}
          </Text>
        </Card>
      )}
    </>
  );
}

type CountTileProps = { value: number; label: string; pair: { fg: string; bg: string }; basis: '40%' | 0 };

/**
 * A screen reader gets the tile as one phrase with the label first, such as "Characters: 4",
 * although the number is drawn on top.
 */
function CountTile({ value, label, pair, basis }: CountTileProps) {
  return (
    <View {...readAsOne(`${label}: ${value}`)} style={[styles.tile, { backgroundColor: pair.bg, flexBasis: basis }]}>
      <Text variant="title" style={[TABULAR, { color: pair.fg }]}>
        {value}
      </Text>
      <Text variant="micro" weight="semibold" style={[styles.label, { color: pair.fg }]}>
        {label}
      </Text>
    </View>
  );
}

const styles = StyleSheet.create({
  tiles: { flexDirection: 'row', flexWrap: 'wrap', gap: 8 },
  tile: { flexGrow: 1, alignItems: 'center', paddingHorizontal: 4, paddingVertical: 12, borderRadius: radii.xl },
  label: { textAlign: 'center' },
});
