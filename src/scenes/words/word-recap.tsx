/*
 * Sums up the words of a scene: rows with meaning and sound if `words` has entries, and otherwise
 * plain pills made from `newWords`. With both empty it renders nothing. All rows share one
 * playback, which tells them apart by the word's id.
 */
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { useTarget } from '@/core/target';
import type { SceneDetail } from '@/services/http/vocabulary/vocab-scenes.records';
import { Card, Pill, Text } from '@/ui';
import { usePalette } from '@/ui/theme';
import { ListenChip, wordMeaning } from '@/vocab';
import { playModel } from '@/voice/playback/play-model';
import { usePlayback } from '@/voice/playback/playback';

export function WordRecap({ scene: { words, newWords } }: { scene: SceneDetail }) {
  const { t } = useTranslation();
  const { colors } = usePalette();
  const [target] = useTarget();
  const playback = usePlayback();

  if (words.length === 0 && newWords.length === 0) return null;
  // The pills use no more than id and text, so this form has neither meanings nor listen chips.
  if (words.length === 0) {
    return (
      <View style={styles.pills}>
        {newWords.map(({ id, text }) => (
          <Pill key={id} tone="ok" label={text} language={target} />
        ))}
      </View>
    );
  }
  // The id given to `playModel` has to be the one compared with `playing`, or a chip would not
  // show that its own word sounds. The line between rows is drawn above each row but the first, so
  // three words get two lines.
  return (
    <Card style={styles.card}>
      {words.map((word, place) => (
        <View key={word.id} style={[styles.row, place > 0 && { borderTopWidth: 1, borderColor: colors.lineSoft }]}>
          <View style={styles.texts}>
            <Text weight="bold" language={target}>
              {word.text}
            </Text>
            <Text variant="small" tone="muted">
              {wordMeaning(t, word)}
            </Text>
          </View>
          <ListenChip
            label={t('vocab.card.listenWord')}
            playing={playback.playing === word.id}
            onPress={() => playModel(playback, word.id, word)}
          />
        </View>
      ))}
    </Card>
  );
}

const styles = StyleSheet.create({
  pills: { flexDirection: 'row', flexWrap: 'wrap', gap: 8 },
  card: { paddingVertical: 4 },
  row: { flexDirection: 'row', alignItems: 'center', gap: 8, paddingVertical: 10 },
  texts: { flex: 1 },
});
