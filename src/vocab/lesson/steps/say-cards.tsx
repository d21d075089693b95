/*
 * Draws the cards for speaking practice, one for a single word and one for an example sentence.
 * Both take the latest result and the playback from their caller and hold no result themselves.
 * Without a result they show what is to be said; with one they show how it was said, and the word
 * card adds a line of advice from `verdictOf`.
 */
import type { TFunction } from 'i18next';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { useTarget } from '@/core/target';
import type { PronunciationResult } from '@/services/http/lab/pronunciation-result.records';
import type { VocabWord } from '@/services/http/vocabulary/vocab.records';
import { Card, InView, Text } from '@/ui';
import { useIsLowWindow } from '@/ui/layout/window-class';
import { usePalette } from '@/ui/theme';
import { micGlow } from '@/voice/listening/voice-bar';
import { playModel } from '@/voice/playback/play-model';
import type { PlaybackControl } from '@/voice/playback/playback';
import { RateSlider } from '@/voice/playback/rate-slider';
import { WordHeading, WordPicture } from '../../card/word-parts';
import { ListenChip } from '../../kit/listen-chip';
import { overallLevel } from '../../kit/overall-level';
import { SayResultView } from '../../kit/say-result-view';

type CardProps = { result: PronunciationResult | null; playback: PlaybackControl };

export function WordToSay({ word, result, playback, isMicOpen }: CardProps & { word: VocabWord; isMicOpen: boolean }) {
  const { t } = useTranslation();
  const { colors } = usePalette();
  const isLow = useIsLowWindow();
  // The picture shrinks from 140 to 72 once there is a result, which leaves room for the sounds
  // and the verdict below it. A low window has the small size from the start.
  return (
    <Card style={[styles.card, micGlow(isMicOpen, colors.primary)]}>
      <WordPicture word={word} size={result || isLow ? 72 : 140} />
      <InView>
        <WordHeading word={word} size="h2" playback={playback} />
      </InView>
      <View style={styles.slider}>
        <RateSlider compact />
      </View>
      {result && (
        <>
          <Text variant="overline" tone="muted">
            {t('vocab.say.phonemes')}
          </Text>
          <InView style={styles.card}>
            <SayResultView result={result} single />
            <Text aria-live="polite" variant="small" tone="soft">
              {verdictOf(t, result, word.text)}
            </Text>
          </InView>
        </>
      )}
    </Card>
  );
}

/**
 * Picks the one piece of advice to show, with a single sound to work on taking precedence over the
 * overall level.
 */
function verdictOf(t: TFunction, result: PronunciationResult, word: string) {
  // The first sound that isn't `good` is taken, in the order of the list and not by how bad it is:
  // if the second and third both fall short, the second is named. Without `fixFirst` the result is
  // undefined and the overall level decides.
  const weak = result.fixFirst?.phonemes.find(({ level }) => level !== 'good');
  if (weak) return t('vocab.say.fixSound', { ipa: weak.ipa, word });
  // The grader may fault a word without naming a sound.
  const level = overallLevel(result);
  // The level becomes part of the text key, so every level but `good` needs its own text under
  // `vocab.say.sentence`.
  return t(level === 'good' ? 'vocab.say.allGood' : `vocab.say.sentence.${level}`);
}

/**
 * The rest parameter gathers `text` and `audioUrl` into one object, which goes to `playModel` as
 * it is. A new prop would end up in there too unless it is named before the rest.
 */
export function SentenceCard({
  result,
  playback,
  ...sentence
}: CardProps & { text: string; audioUrl?: string | null }) {
  const { t } = useTranslation();
  const [target] = useTarget();
  // A result takes the place of the plain sentence, and the listen chip stays, so the example can
  // be heard again before another try.
  return (
    <Card style={styles.card}>
      <Text variant="overline" tone="muted">
        {t('vocab.say.sentenceTitle')}
      </Text>
      <InView>
        {result ? (
          <SayResultView result={result} />
        ) : (
          <Text variant="lead" language={target}>
            {sentence.text}
          </Text>
        )}
      </InView>
      <ListenChip
        label={t('vocab.card.listenExample')}
        playing={playback.playing === 'example'}
        onPress={() => playModel(playback, 'example', sentence)}
      />
    </Card>
  );
}

/**
 * The negative margin lets the slider reach 12 beyond the card's other content on both sides.
 */
const styles = StyleSheet.create({ card: { gap: 12 }, slider: { marginHorizontal: -12 } });
