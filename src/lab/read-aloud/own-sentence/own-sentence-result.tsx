/*
 * Shows the grade of a sentence the learner wrote: scores, words, the first thing to fix, and
 * buttons to compare the take with the model. It holds no state; opening a word, retrying and
 * starting anew are all callbacks to the parent.
 */
import type { ReactNode } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import type { PronunciationResult, PronunciationWord } from '@/services/http/lab/pronunciation-result.records';
import type { Take } from '@/sound/device.types';
import { Button, Screen, Text } from '@/ui';
import type { PlaybackControl } from '@/voice/playback/playback';
import { RateSlider } from '@/voice/playback/rate-slider';
import { FixFirst } from '../fix-first';
import { GradedWords } from '../graded-words';
import { ListenButtons } from '../listen-buttons';
import { ScoreCards } from '../score-cards';

type OwnSentenceResultProps = {
  header: ReactNode;
  sentence: string;
  result: PronunciationResult;
  take: Take;
  playback: PlaybackControl;
  onOpen: (word: PronunciationWord) => void;
  onRetry: () => void;
  onNew: () => void;
};

/**
 * `sounds` gathers what isn't named here, which is the sentence, the take and the playback, and
 * goes to ListenButtons as it is. A prop added to the type but not picked out here would travel
 * along too.
 */
export function OwnSentenceResult({ header, result, onOpen, onRetry, onNew, ...sounds }: OwnSentenceResultProps) {
  const { t } = useTranslation();
  // No sample address is passed, so the model is asked for by text alone. FixFirst gets no
  // `onPress` and stays a plain card; details open from the words.
  return (
    <Screen
      spacing={16}
      footer={
        <View style={styles.buttons}>
          <Button variant="secondary" label={t('lab.retry')} style={styles.half} onPress={onRetry} />
          <Button label={t('ownSentence.newSentence')} style={styles.wide} onPress={onNew} />
        </View>
      }
    >
      {header}
      <Text variant="h2" accessibilityRole="header">
        {t('lab.resultTitle')}
      </Text>
      <ScoreCards result={result} />
      <GradedWords words={result.words} onOpen={onOpen} />
      {result.fixFirst && <FixFirst word={result.fixFirst} />}
      <View style={styles.buttons}>
        <ListenButtons {...sounds} />
      </View>
      <RateSlider compact />
      <Text variant="caption" tone="muted">
        {t('ownSentence.syntheticShort')}
      </Text>
    </Screen>
  );
}

/**
 * The footer shares its width 1 to 1.45: of 245 left after the gap, about 100 go to retrying and
 * 145 to the new sentence.
 */
const styles = StyleSheet.create({
  buttons: { flexDirection: 'row', gap: 8 },
  half: { flex: 1 },
  wide: { flex: 1.45 },
});
