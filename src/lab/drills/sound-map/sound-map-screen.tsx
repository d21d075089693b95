/*
 * Shows the learner's sounds as a coloured grid and leads from there to the minimal pairs drill.
 * The map is loaded once for the screen and again when it regains focus; the summary, the grid and
 * the button in the footer all derive from that one answer. A tap on a cell starts practice for
 * its sound, the footer for the bad ones together.
 */
import { useRouter } from 'expo-router';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { targetName } from '@/core/i18n/lookup';
import { useAsync, useRefreshOnFocus } from '@/core/use-async';
import { readAsOne } from '@/platform/accessibility/read-as-one';
import { services } from '@/services';
import type { PronunciationLevel } from '@/services/constants';
import type { SoundMap } from '@/services/http/lab/sound-map.records';
import { useGoBack } from '@/shell/navigation/go-back';
import { SCREENS } from '@/shell/navigation/screens';
import { Button, DataPending, Header, levelBox, PageTitle, PhonemeGrid, SampleBadge, Screen, Text } from '@/ui';
import { usePalette } from '@/ui/theme';
import { useGuide } from '@/voice/guide/use-guide';
import { countLevels, problemSounds } from './sound-map-counts';

/**
 * Sets the order of the legend both on screen and in its spoken label. A level left out here would
 * colour cells without being explained.
 */
const LEGEND: readonly PronunciationLevel[] = ['good', 'near', 'bad', 'none'];

/** The sounds of the target language, coloured by how clearly the learner says them. */
export function SoundMapScreen() {
  const { t } = useTranslation();
  useGuide('phonemeMap');
  const router = useRouter();
  const goBack = useGoBack('/');
  const map = useAsync(() => services.soundMap.map());
  // Practice may have changed the levels, so the map is fetched anew when the learner comes back
  // to this screen.
  useRefreshOnFocus(map.refresh);

  // The drill takes either of two parameters: `sound` for the one cell that was tapped, or
  // `sounds` for a list joined with commas, as in "θ,ð".
  const practise = (params: { sound: string } | { sounds: string }) =>
    router.navigate({ pathname: SCREENS.minimalPairs.href, params });
  const problems = map.status === 'ready' ? problemSounds(map.data) : [];
  // There is no footer before the map has arrived, as its label depends on the number of bad
  // sounds. With none of them, the button stays and takes another label.
  const footer = map.status === 'ready' && (
    <Button
      label={problems.length > 0 ? t('soundMap.cta', { count: problems.length }) : t('soundMap.ctaNone')}
      onPress={() => practise({ sounds: problems.join() })}
    />
  );

  return (
    <Screen spacing={20} footer={footer}>
      <Header
        leading="back"
        onLeadingPress={goBack}
        trailingElement={<SampleBadge variant="small" weight="semibold" tone="muted" />}
      />
      <DataPending load={map} layout="cards" />
      {map.status === 'ready' && <Sounds map={map.data} onPick={(sound) => practise({ sound })} />}
    </Screen>
  );
}

/**
 * Gets the map when it is ready, so it needs no loading state. The group names serve twice, as
 * fields of the map and as the ends of translation keys; renaming one means changing both.
 */
function Sounds({ map, onPick }: { map: SoundMap; onPick: (sound: string) => void }) {
  const { t } = useTranslation();
  return (
    <>
      <PageTitle
        title={t('soundMap.title')}
        sub={t('soundMap.summary', { ...countLevels(map), target: targetName(t) })}
        subVariant="bodyS"
      />
      <Legend />
      {(['vowels', 'consonants'] as const).map((group) => (
        <View key={group} style={styles.group}>
          <Text variant="overline" tone="muted">
            {t(`soundMap.${group}`)}
          </Text>
          <PhonemeGrid cells={map[group]} onPressCell={({ ipa }) => onPick(ipa)} />
        </View>
      ))}
      <Text variant="caption" tone="muted">
        {t('soundMap.note')}
      </Text>
    </>
  );
}

/**
 * Read out as a single phrase, the four names joined by commas, instead of one stop for each
 * swatch.
 */
function Legend() {
  const { t } = useTranslation();
  return (
    <View {...readAsOne(LEGEND.map((level) => t(`soundMap.legend.${level}`)).join(', '))} style={styles.legend}>
      {LEGEND.map((level) => (
        <LegendItem key={level} level={level} />
      ))}
    </View>
  );
}

/**
 * The swatch gets its look from `levelBox` and the palette's levels, so the legend follows the
 * theme's colours.
 */
function LegendItem({ level }: { level: PronunciationLevel }) {
  const { t } = useTranslation();
  const { levels } = usePalette();
  return (
    <View style={styles.legendItem}>
      <View style={[styles.swatch, levelBox(level, level === 'good' ? 0 : 2, levels)]} />
      <Text variant="micro">{t(`soundMap.legend.${level}`)}</Text>
    </View>
  );
}

const styles = StyleSheet.create({
  group: { gap: 10 },
  legend: { flexDirection: 'row', flexWrap: 'wrap', columnGap: 16, rowGap: 8 },
  legendItem: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  swatch: { width: 16, height: 16, borderRadius: 5 },
});
