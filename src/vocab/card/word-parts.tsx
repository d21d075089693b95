/*
 * Supplies the picture and the heading of a word, as pieces that work apart from the full card.
 * The heading starts its sound under the id 'word' and compares that same id with
 * `playback.playing`, so its chip shows as playing for this sound and not for another one on the
 * same `playback`.
 */
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import type { VocabWord } from '@/services/http/vocabulary/vocab.records';
import { ConceptImage } from '@/ui';
import type { TextVariant } from '@/ui/text';
import { playModel } from '@/voice/playback/play-model';
import type { PlaybackControl } from '@/voice/playback/playback';
import { ListenChip } from '../kit/listen-chip';
import { wordMeaning } from '../kit/meanings';
import { WordTitle } from '../kit/word-title';

export function WordPicture({ word, size }: { word: VocabWord; size: number }) {
  const { t } = useTranslation();
  // Without a picture not even the wrapper is drawn, so a parent's `gap` leaves no empty band. The
  // hook stays above this return because hooks have to run in the same order on each render.
  if (!word.imageUrl) return null;
  return (
    <View style={styles.picture}>
      <ConceptImage concept={word.concept} uri={word.imageUrl} label={wordMeaning(t, word)} size={size} />
    </View>
  );
}

type WordHeadingProps = { word: VocabWord; size?: TextVariant; playback: PlaybackControl };

/** The word and its listen button, which goes below a word that needs the whole width. */
export function WordHeading({ word, size, playback }: WordHeadingProps) {
  const { t } = useTranslation();
  return (
    <View style={styles.heading}>
      <WordTitle word={word} size={size} />
      <ListenChip
        label={t('vocab.card.listenWord')}
        playing={playback.playing === 'word'}
        onPress={() => playModel(playback, 'word', word)}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  picture: { alignSelf: 'center' },
  heading: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', justifyContent: 'space-between', gap: 8 },
});
