/*
 * Has the learner say a word that contains a hard sound, and scores each take. The recording goes
 * through useGradedTake to the lab service, and the score that comes back is shown and reported.
 * The speak bar sits in the dock, which stays in the footer after an answer, so the learner can go
 * on practising before moving to the next card. Starting a take clears the last problem and stops
 * the playback.
 */
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet } from 'react-native';
import { useRemoteConfig } from '@/core/remote-config';
import { getTarget } from '@/core/target';
import { services } from '@/services';
import { scoreToLevel } from '@/services/http/lab/pronunciation-result.records';
import { Button, Card, InView, LiveView, PathPill, ScoreCard, Text } from '@/ui';
import { SpeakBar } from '@/voice/listening/speak-bar';
import { useGradedTake } from '@/voice/listening/use-graded-take';
import { playModel } from '@/voice/playback/play-model';
import { usePlayback } from '@/voice/playback/playback';
import { RateSlider } from '@/voice/playback/rate-slider';
import { TakeNotice } from '@/voice/recording/take-notice';
import { CardPage, type QueueCardProps } from '../parts/card-page';
import type { SoundItem } from '../rules/queue';

const LONGEST_TAKE_S = 8;

/**
 * Translation keys by kind of failure, handed to TakeNotice as this card's own texts. The const
 * assertion keeps them as literal types rather than plain strings.
 */
const TEXTS = {
  lane_busy: 'review.sound.problem.busy',
  audio_quality: 'review.sound.problem.quality',
  server_error: 'review.sound.problem.failed',
  tooShort: 'vocab.say.problem.tooShort',
  tooQuiet: 'vocab.say.problem.tooQuiet',
  tooNoisy: 'vocab.say.problem.tooNoisy',
} as const;

/** A word with a sound that the learner finds hard, as often as they like. The first score counts. */
export function SoundCard({ card: { sound }, onAnswer, ...frame }: QueueCardProps<SoundItem>) {
  const { t } = useTranslation();
  const playback = usePlayback();
  // The remote setting can shorten a take but not lengthen it past the constant: a setting of 5
  // gives 5 seconds, one of 30 gives 8.
  const maxSeconds = Math.min(LONGEST_TAKE_S, useRemoteConfig().labReadAloudMaxS);
  // The latest score, which may differ from the one that counted. It is wrapped in an object so
  // that a score of 0 still passes the truth checks below.
  const [scored, setScored] = useState<{ score: number } | null>(null);
  const { input, isGrading, failure, clearProblem } = useGradedTake({
    kind: 'word',
    maxSeconds,
    answered: scored,
    tellsTooShort: true,
    tags: { grade: 'review.sound', recorder: 'review.sound.recorder' },
    // Just the word and the take are sent, so the score is for the word as a whole and not for the
    // phoneme on the label.
    grade: (take) => services.lab.assessFree(sound.word, take),
    // Runs for each graded take. The new score replaces the one on screen, and onAnswer gets it
    // with whether its level is good; later calls are for the session to ignore.
    onGraded({ understandable: score }) {
      setScored({ score });
      onAnswer(scoreToLevel(score) === 'good', score);
    },
  });

  const dock = (
    <>
      <TakeNotice failure={failure} own={TEXTS} />
      <SpeakBar
        input={input}
        busy={isGrading ? t('review.sound.scoring') : null}
        idle={t('review.sound.hold')}
        release={t('review.sound.release')}
        sub={t('review.sound.maxSeconds', { count: maxSeconds })}
        accessibilityLabel={t('review.sound.hold')}
        onStart={() => {
          clearProblem();
          // The sample word would otherwise go on playing into the recording.
          playback.stop();
        }}
      />
    </>
  );
  // Skipping calls onNext directly, so the card is left without any answer being reported. Once
  // there is a score, the button for the next card takes its place.
  return (
    <CardPage
      {...frame}
      isAnswered={scored !== null}
      dock={dock}
      nextLabel={t('review.sound.next')}
      whileOpen={<Button variant="text" label={t('review.sound.skip')} onPress={frame.onNext} />}
    >
      <Text tone="muted">{t('review.sound.prompt')}</Text>
      <Card style={styles.card}>
        <PathPill label={t('review.sound.phoneme', { ipa: sound.phoneme })} />
        <InView>
          <Text variant="hero" accessibilityRole="header" language={getTarget()}>
            {sound.word}
          </Text>
        </InView>
        <Button
          variant="secondary"
          size="xs"
          icon="speaker"
          fullWidth={false}
          label={t('review.sound.listen')}
          onPress={() => playModel(playback, 'sample', { text: sound.word })}
        />
        <RateSlider compact />
      </Card>
      {scored && <Score score={scored.score} />}
    </CardPage>
  );
}

function Score({ score }: { score: number }) {
  const { t } = useTranslation();
  // Uses the same scoreToLevel as the report to the session, so a caption that praises the take
  // goes with an answer counted as correct.
  const level = scoreToLevel(score);
  return (
    <InView>
      <LiveView>
        <ScoreCard
          title={t('review.sound.score')}
          value={score}
          level={level}
          caption={t(level === 'good' ? 'review.sound.good' : 'review.sound.again')}
        />
      </LiveView>
    </InView>
  );
}

const styles = StyleSheet.create({ card: { gap: 8 } });
