/*
 * Presents one film as a large card that is a single button. The film's progress is turned into a
 * status, which picks the chip's colours and decides whether a progress bar is shown; the status
 * text comes from the same progress. Words learned are a separate count and stand beside the chip.
 * What is visible on the card is also gathered into the button's label and hint for screen
 * readers.
 */
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { Pressable } from '@/platform/pressable';
import type { SceneListItem } from '@/services/http/vocabulary/vocab-scenes.records';
import { Card, Icon, Text } from '@/ui';
import { radii, usePalette } from '@/ui/theme';
import { Cover } from '../cover';
import { DoneBar } from '../done-bar';
import { type FilmStatus, filmStatus } from './film-rules';
import { statusText } from './film-texts';

export function FilmCard({ film, onPress }: { film: SceneListItem; onPress: () => void }) {
  const { t } = useTranslation();
  const { progress } = film;
  // A film without a title goes by its id, both on the card and in the spoken label.
  const title = film.title ?? film.id;
  const status = filmStatus(progress);
  const learned = t('scene.list.progress', { learned: film.learned, total: film.words });
  // The hint joins status, words learned and intro with full stops, and the filter drops a missing
  // intro so that no stray separator is read out. The bar is kept to films that are started, as
  // the chip says enough for the others.
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={`${t('scene.film.open')}: ${title}`}
      accessibilityHint={[statusText(t, progress), learned, film.intro].filter(Boolean).join('. ')}
      onPress={() => onPress()}
      style={({ pressed }) => [styles.button, { opacity: pressed ? 0.85 : 1 }]}
    >
      <Card padding={0} style={styles.card}>
        <Cover uri={film.coverUrl} />
        <View style={styles.body}>
          <Text variant="lead" weight="bold">
            {title}
          </Text>
          {film.intro ? (
            <Text variant="small" tone="muted">
              {film.intro}
            </Text>
          ) : null}
          <View style={styles.standing}>
            <StatusChip status={status} label={statusText(t, progress)} />
            <Text variant="caption" tone="muted">
              {learned}
            </Text>
          </View>
          {status === 'started' && progress.total > 0 && (
            <DoneBar done={progress.done} total={progress.total} height={4} />
          )}
        </View>
      </Card>
    </Pressable>
  );
}

/**
 * Needs an entry for each `FilmStatus`, as `StatusChip` looks it up without a fallback. `fill`
 * names a palette colour and `tone` a tone of `Text`.
 */
const CHIP_COLORS = {
  done: { fill: 'okBg', tone: 'ok' },
  started: { fill: 'primarySoft', tone: 'primary' },
  new: { fill: 'chip', tone: 'soft' },
} as const;

function StatusChip({ status, label }: { status: FilmStatus; label: string }) {
  const { colors } = usePalette();
  // Only names are stored in the table; the colour itself is read from the current palette at
  // render.
  const { fill, tone } = CHIP_COLORS[status];
  return (
    <View style={[styles.chip, { backgroundColor: colors[fill] }]}>
      {status === 'done' && <Icon name="check" size={13} strokeWidth={3} color={colors.ok} />}
      <Text variant="micro" weight="bold" tone={tone}>
        {label}
      </Text>
    </View>
  );
}

/**
 * Button and card both grow, so cards in one row end at the same height even if one intro is
 * longer. The card clips its content so that the cover follows the rounded corners.
 */
const styles = StyleSheet.create({
  button: { flexGrow: 1, borderRadius: radii['2xl'] },
  card: { flexGrow: 1, overflow: 'hidden' },
  body: { padding: 14, gap: 6 },
  standing: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: 8, marginTop: 2 },
  chip: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 4,
    paddingHorizontal: 10,
    paddingVertical: 3,
    borderRadius: radii.pill,
  },
});
