/*
 * Draws two cards from the practice overview: the sounds to work on, and the progress of the sound
 * map. The first passes its sounds on to the minimal pairs lab as a route parameter; the second is
 * a plain link with a bar below its caption.
 */
import { useRouter } from 'expo-router';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import type { PracticeOverview } from '@/services/http/home/practice.records';
import { Button, Card, PhonemeTile, ProgressBar, SampleBadge } from '@/ui';
import { usePalette } from '@/ui/theme';
import { LinkRow } from '../links';
import { SectionTitle } from '../section-title';

/**
 * An empty focus still gives a working button: the tiles go, the label changes, and the same route
 * opens with an empty list of sounds. Otherwise join() puts commas between the symbols, so 's' and
 * 'z' travel as 's,z'. Tiles are keyed by symbol and note together, so one symbol may appear twice
 * if its notes differ. From four tiles on, each takes about half the width.
 */
export function FocusCard({ focus }: Pick<PracticeOverview, 'focus'>) {
  const { t } = useTranslation();
  const router = useRouter();
  return (
    <Card style={styles.card}>
      <View style={styles.head}>
        <View style={styles.title}>
          <SectionTitle>{t('practice.focusTitle')}</SectionTitle>
        </View>
        <SampleBadge variant="micro" tone="muted" />
      </View>
      {focus.length > 0 && (
        <View style={styles.tiles}>
          {focus.map(({ ipa, level, word, note }) => (
            <View key={`${ipa} ${note}`} style={[styles.tile, focus.length > 3 && styles.half]}>
              <PhonemeTile ipa={ipa} level={level} detail={word} caption={t(`practice.focus.${note}`)} />
            </View>
          ))}
        </View>
      )}
      <Button
        size="sm"
        label={focus.length > 0 ? t('practice.focusCta', { count: focus.length }) : t('soundMap.ctaNone')}
        onPress={() =>
          router.navigate({ pathname: '/lab/minimal-pairs', params: { sounds: focus.map(({ ipa }) => ipa).join() } })
        }
      />
    </Card>
  );
}

/**
 * The bar takes a share and the texts take the raw counts: 12 good of 40 fills 0.3.
 */
export function SoundMapCard({ good, total }: { good: number; total: number }) {
  const { t } = useTranslation();
  const { colors } = usePalette();
  return (
    <LinkRow href="/lab/phoneme-map" title={t('practice.map')} caption={t('practice.mapProgress', { good, total })}>
      <View style={styles.bar}>
        <ProgressBar value={good / total} color={colors.okBar} label={t('practice.mapA11y', { good, total })} />
      </View>
    </LinkRow>
  );
}

const styles = StyleSheet.create({
  card: { gap: 12 },
  head: { flexDirection: 'row', alignItems: 'baseline', gap: 8 },
  title: { flex: 1 },
  tiles: { flexDirection: 'row', flexWrap: 'wrap', gap: 8 },
  tile: { flexDirection: 'row', flexGrow: 1, flexBasis: 0 },
  // With four in a row, their captions would break in the middle of a word.
  half: { flexBasis: '45%' },
  bar: { paddingVertical: 4 },
});
