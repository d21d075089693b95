/*
 * Draws the foot of a screen where something is said aloud: the notice about a failed take above
 * the bar that records. It shows what `useScoredSay` returns and keeps no state of its own.
 */
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { SpeakBar } from '@/voice/listening/speak-bar';
import { TakeNotice } from '@/voice/recording/take-notice';
import type { ScoredSay } from './use-scored-say';

const TEXTS = {
  audio_quality: 'vocab.say.problem.audioQuality',
  lane_busy: 'vocab.say.problem.busy',
  tooShort: 'vocab.say.problem.tooShort',
  tooQuiet: 'vocab.say.problem.tooQuiet',
  tooNoisy: 'vocab.say.problem.tooNoisy',
} as const;

/** `hint` tells what is to be said. How, the bar tells by itself. */
type SayFooterProps = { say: ScoredSay; hint?: string };

/**
 * The hint makes way for the notice and is back once `failure` is null. `retry` is passed on as it
 * is, undefined where sending the take again wouldn't help.
 */
export function SayFooter({ say: { hold, scoring, failure, retry }, hint }: SayFooterProps) {
  const { t } = useTranslation();
  return (
    <View style={styles.footer}>
      <TakeNotice failure={failure} own={TEXTS} isLine onRetry={retry} />
      <SpeakBar
        input={hold}
        busy={scoring ? t('vocab.say.scoring') : null}
        idle={t('vocab.say.hold')}
        release={t('vocab.say.release')}
        accessibilityLabel={t('vocab.say.hold')}
        sub={failure === null ? hint : undefined}
      />
    </View>
  );
}

const styles = StyleSheet.create({ footer: { gap: 8 } });
