/*
 * Draws the two visual parts of the frame step: the row of dots that shows how far the learner has
 * come, and the card with a sentence that has a gap in it. The card keeps no record of answers. It
 * cuts the sentence's text around the gap, and its caller decides through `isFilled` when the
 * missing words appear. Sound goes through the card's own playback under the name `sample`, which
 * also tells the listen chip whether it is playing.
 */
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { useTarget } from '@/core/target';
import { readAsOne } from '@/platform/accessibility/read-as-one';
import type { VocabWord, WordFrame } from '@/services/http/vocabulary/vocab.records';
import { Card, InView, Text } from '@/ui';
import { useIsLowWindow } from '@/ui/layout/window-class';
import { radii, usePalette } from '@/ui/theme';
import { micGlow } from '@/voice/listening/voice-bar';
import { playModel } from '@/voice/playback/play-model';
import { usePlayback } from '@/voice/playback/playback';
import { WordPicture } from '../../card/word-parts';
import { ListenChip } from '../../kit/listen-chip';
import { frameMeaning, wordMeaning } from '../../kit/meanings';

const GAP = '___';
/**
 * The star lets this match nothing at all, so a text that goes on with a word simply yields no
 * marks.
 */
const CLOSING_MARKS = /^[,.;:!?…，。、；：！？]*/;

export function SentenceDots({ index, count }: { index: number; count: number }) {
  const { t } = useTranslation();
  const { colors } = usePalette();
  // Dots up to and including the current place are filled: at index 1 of 3 two are filled, and the
  // label reads out turn 2, since it counts from one.
  const places = Array.from({ length: count }, (_, place) => place);
  return (
    <View {...readAsOne(t('vocab.frame.turn', { n: index + 1, total: count }))} style={styles.dots}>
      {places.map((place) => (
        <View key={place} style={[styles.dot, { backgroundColor: place <= index ? colors.primary : colors.track }]} />
      ))}
    </View>
  );
}

type FrameCardProps = { word: VocabWord; frame: WordFrame; isFilled: boolean; isMicOpen: boolean };

export function FrameCard({ word, frame, isFilled, isMicOpen }: FrameCardProps) {
  const { t } = useTranslation();
  const { colors } = usePalette();
  const [target] = useTarget();
  const isLow = useIsLowWindow();
  const playback = usePlayback();
  // A text without the mark gets its gap at the end.
  const [before = '', ...after] = frame.text.split(GAP);
  // Only the first gap is drawn; any later one is joined back in and stays visible as text. From
  // `Tea, ___, please.` come `Tea, ` before the gap and `, please.` after it. The trim comes
  // before the search for marks, because the pattern is tied to the start and a leading space
  // would hide them.
  const rest = after.join(GAP).trim();
  // They stay beside the gap: no line begins with a comma.
  const marks = CLOSING_MARKS.exec(rest)?.[0] ?? '';
  // An empty side gives null and not an empty text, which would still take up the row's spacing
  // when the gap opens or closes the sentence.
  const side = (text: string) =>
    text ? (
      <Text variant="h3" language={target} style={styles.centered}>
        {text}
      </Text>
    ) : null;

  // The listen chip plays `frame.sentence`, not the text with the gap mark, and does so whether or
  // not the gap is filled.
  return (
    <Card style={[styles.card, micGlow(isMicOpen, colors.primary)]}>
      <WordPicture word={word} size={isLow ? 96 : 140} />
      {/* Without a picture nothing else would say which word belongs in the gap. */}
      {!word.imageUrl && <Text style={styles.centered}>{wordMeaning(t, word)}</Text>}
      <InView style={styles.line}>
        {side(before.trim())}
        <View style={styles.gapAndMarks}>
          <View style={[styles.gap, { borderColor: colors.primary }]}>
            <Text variant="h3" tone={isFilled ? 'primary' : 'muted'} language={target} style={styles.centered}>
              {isFilled ? frame.fill : '…'}
            </Text>
          </View>
          {marks ? (
            <Text variant="h3" language={target}>
              {marks}
            </Text>
          ) : null}
        </View>
        {side(rest.slice(marks.length).trim())}
      </InView>
      <Text variant="small" tone="muted" style={styles.centered}>
        {frameMeaning(t, frame.id)}
      </Text>
      <ListenChip
        label={t('vocab.frame.listen')}
        playing={playback.playing === 'sample'}
        onPress={() => playModel(playback, 'sample', { text: frame.sentence, audioUrl: frame.audioUrl })}
      />
    </Card>
  );
}

/**
 * `line` may wrap between its parts, while `gapAndMarks` has no wrap and so holds the marks next
 * to the gap. Its full-width limit and the gap's `flexShrink` make a long fill break inside the
 * box instead of running off the card.
 */
const styles = StyleSheet.create({
  dots: { flexDirection: 'row', gap: 6 },
  dot: { width: 22, height: 6, borderRadius: radii.pill },
  card: { alignItems: 'center', gap: 12 },
  line: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', justifyContent: 'center', gap: 8 },
  gapAndMarks: { maxWidth: '100%', flexDirection: 'row', alignItems: 'center', gap: 2 },
  gap: {
    minWidth: 64,
    flexShrink: 1,
    paddingHorizontal: 8,
    borderWidth: 2,
    borderStyle: 'dashed',
    borderRadius: radii.sm,
  },
  centered: { flexShrink: 1, textAlign: 'center' },
});
