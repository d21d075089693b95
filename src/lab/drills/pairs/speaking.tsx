/*
 * Shows the speaking half of a pair: the word to say, the microphone and what went wrong with a
 * take. The state belongs to `useSayWord` and arrives as `saying`, so the drill's footer can show
 * the verdict from the same source. Starting a take clears the old problem and stops the playback;
 * once `heard` is set the microphone goes, and it returns when the footer's retry sets it back to
 * null.
 */
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { getTarget } from '@/core/target';
import type { SoundPair } from '@/services/http/account/content.records';
import { Card, InView, Text } from '@/ui';
import { usePalette } from '@/ui/theme';
import { SpeakBar } from '@/voice/listening/speak-bar';
import { micGlow } from '@/voice/listening/voice-bar';
import type { PlaybackControl } from '@/voice/playback/playback';
import { TakeNotice } from '@/voice/recording/take-notice';
import type { useSayWord } from './say-word';

/**
 * Wording of this drill for two kinds of failure, handed to the notice.
 */
const TEXTS = { tooShort: 'pairs.tooShort', network: 'lab.failed' } as const;

type PairSpeakingProps = { pair: SoundPair; saying: ReturnType<typeof useSayWord>; playback: PlaybackControl };

export function PairSpeaking({ pair, saying, playback }: PairSpeakingProps) {
  const { t } = useTranslation();
  const { colors } = usePalette();
  // The first word even when the second was played, so the word to say may differ from the word
  // just heard.
  const { word, ipa } = pair.a;
  // `sendAgain` passes on the take already recorded, while `retry`, used in the footer, asks for a
  // new one.
  const { input, isGrading, heard, failure, clearProblem, sendAgain } = saying;
  const label = t('pairs.speakLabel', { word });
  return (
    <Card style={[styles.card, micGlow(input.micOpen, colors.primary)]}>
      <Text variant="overline" tone="muted">
        {t('pairs.yourTurn')}
      </Text>
      <InView style={styles.word}>
        <Text variant="title" language={getTarget()}>
          {word}
        </Text>
        <Text tone="muted">{ipa}</Text>
      </InView>
      <View style={styles.microphone}>
        {/* The verdict needs the room. */}
        {heard === null && (
          <SpeakBar
            input={input}
            idle={label}
            release={t('pairs.recording')}
            // Hands-free there is nothing to hold.
            sub={
              input.autoLabel === null ? t('pairs.speakHint', { word, good: pair.soundA, bad: pair.soundB }) : undefined
            }
            accessibilityLabel={label}
            busy={isGrading ? t('pairs.judging') : null}
            onStart={() => {
              // Otherwise the notice about the last take would stay beside the new one.
              clearProblem();
              // Or the gateway would hear the model.
              playback.stop();
            }}
          />
        )}
        <TakeNotice failure={failure} own={TEXTS} isLine onRetry={sendAgain} />
      </View>
    </Card>
  );
}

const styles = StyleSheet.create({
  card: { gap: 12 },
  word: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'baseline', columnGap: 10 },
  microphone: { gap: 10 },
});
