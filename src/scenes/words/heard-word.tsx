/*
 * Sets a word's title and its listen chip in one row, and leaves the sound and its state to the
 * caller.
 */
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import type { VocabWord } from '@/services/http/vocabulary/vocab.records';
import { ListenChip, WordTitle } from '@/vocab';

/** The word, and beside it the chip that plays it. */
export function HeardWord({ word, playing, onListen }: { word: VocabWord; playing: boolean; onListen: () => void }) {
  const { t } = useTranslation();
  return (
    <View style={styles.row}>
      <View style={styles.title}>
        <WordTitle word={word} size="h2" />
      </View>
      <ListenChip label={t('vocab.card.listenWord')} playing={playing} onPress={onListen} />
    </View>
  );
}

/**
 * The title takes up the free width, which keeps the chip at the end of the row even beside a
 * short word.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  title: { flex: 1 },
});
