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
  // Characters have no tile, but the review asks for them too.
  const due = counts.words + counts.grammar + counts.sounds + counts.chars;
  const brand = { fg: colors.primaryInk, bg: colors.primarySoft };
  return (
    <>
      <View style={styles.tiles}>
        <CountTile value={counts.words} label={t('reviewTab.count.words')} pair={brand} />
        <CountTile value={counts.grammar} label={t('reviewTab.count.grammar')} pair={skills.writing} />
        <CountTile value={counts.sounds} label={t('reviewTab.count.sounds')} pair={skills.speaking} />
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

function CountTile({ value, label, pair }: { value: number; label: string; pair: { fg: string; bg: string } }) {
  return (
    <View {...readAsOne(`${label}: ${value}`)} style={[styles.tile, { backgroundColor: pair.bg }]}>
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
  tiles: { flexDirection: 'row', gap: 8 },
  tile: { flex: 1, alignItems: 'center', paddingHorizontal: 4, paddingVertical: 12, borderRadius: radii.xl },
  label: { textAlign: 'center' },
});
