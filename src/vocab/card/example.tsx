/*
 * Shows a word's first example with its gloss and a chip that plays it. While it plays, the
 * playback reports its progress into local state, and from there the text learns which part to
 * light up. A word without examples shows nothing.
 */
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { useTarget } from '@/core/target';
import type { VocabWord } from '@/services/http/vocabulary/vocab.records';
import { RubyText, Text } from '@/ui';
import { usePalette } from '@/ui/theme';
import { playModel } from '@/voice/playback/play-model';
import type { PlaybackControl } from '@/voice/playback/playback';
import { ListenChip } from '../kit/listen-chip';
import { exampleGloss } from '../kit/meanings';

/** The word's first example, which lights up along with the voice. */
export function Example({ word, playback }: { word: VocabWord; playback: PlaybackControl }) {
  const { t } = useTranslation();
  const { colors } = usePalette();
  const [target] = useTarget();
  const [position, setPosition] = useState<number | null>(null);
  const [text] = word.examples;
  if (!text) return null;

  // The playback control comes from outside and may be playing something else. Checking for
  // "example" also puts the light out at the end, though position still holds its last value.
  const isPlaying = playback.playing === 'example';
  const gloss = exampleGloss(t, target, word.id, 0, text, word.exampleGloss[0]);
  const listen = () => {
    // Clears what the last playing left behind, so that a repeat doesn't light up an old place
    // before its first progress arrives.
    setPosition(null);
    const following = { wordTimes: word.exampleWordTimes[0] ?? undefined, onProgress: setPosition };
    playModel(playback, 'example', { text, audioUrl: word.exampleAudioUrls[0] }, following);
  };
  return (
    <View style={[styles.example, { borderTopColor: colors.line }]}>
      <RubyText text={text} romanization={word.exampleIpa?.[0]} activePos={isPlaying ? position : null} />
      {gloss !== null && (
        <Text variant="small" tone="muted">
          {gloss}
        </Text>
      )}
      <ListenChip label={t('vocab.card.listenExample')} playing={isPlaying} onPress={listen} />
    </View>
  );
}

const styles = StyleSheet.create({ example: { gap: 8, paddingTop: 14, borderTopWidth: 1 } });
