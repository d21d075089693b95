/*
 * Has the learner say a single word and hands its grade on, together with the take, to whoever
 * shows it. One reading drives the page, the glow of the card and the lock on the way onward,
 * while one playback is shared by the page and the sample button.
 */
import type { ReactNode } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet } from 'react-native';
import { getTarget } from '@/core/target';
import { services } from '@/services';
import type { LabAssessment } from '@/services/http/lab/pronunciation-result.records';
import type { Take } from '@/sound/device.types';
import { Button, Card, InView, Text } from '@/ui';
import { usePalette } from '@/ui/theme';
import { micGlow } from '@/voice/listening/voice-bar';
import { usePlayback } from '@/voice/playback/playback';
import { RateSlider } from '@/voice/playback/rate-slider';
import { ReadAloudPage } from '../read-aloud/read-aloud-page';
import { SampleButton } from '../read-aloud/sample-button';
import { useReadAloud } from '../read-aloud/use-read-aloud';

const MAX_SECONDS = 5;

type SayWordProps = {
  word: string;
  header: ReactNode;
  onGraded: (result: LabAssessment, take: Take) => void;
  /** On without this word, which may not get a grade. */
  onNext: (() => void) | undefined;
};

/** Nobody has graded this word yet: saying it does. */
export function SayWord({ word, header, onGraded, onNext }: SayWordProps) {
  const { t } = useTranslation();
  const { colors } = usePalette();
  const playback = usePlayback();
  // The word is read like a sentence of its own. It is graded by its text alone, so it needs no id
  // of a lab sentence.
  const reading = useReadAloud({
    sentence: word,
    tag: 'ownSentence',
    kind: 'word',
    maxSeconds: MAX_SECONDS,
    grade: (take) => services.lab.assessFree(word, take),
    onGraded,
  });
  // The card glows while the microphone is open. The button to the next word is locked only while
  // a take is being recorded: the learner may move on while the grade is awaited, or after grading
  // has failed. Without a next word there is no button.
  return (
    <ReadAloudPage reading={reading} playback={playback}>
      {header}
      <Card padding={20} style={[styles.card, micGlow(reading.input.micOpen, colors.primary)]}>
        <InView>
          <Text variant="display" accessibilityRole="header" language={getTarget()}>
            {word}
          </Text>
        </InView>
        <Text variant="bodyS" tone="muted">
          {t('wordDetail.sayFirst')}
        </Text>
        <SampleButton playback={playback} text={word} />
        <RateSlider compact />
      </Card>
      {onNext && (
        <Button variant="text" label={t('wordDetail.nextWord')} disabled={reading.isTaking} onPress={onNext} />
      )}
    </ReadAloudPage>
  );
}

const styles = StyleSheet.create({ card: { gap: 14 } });
