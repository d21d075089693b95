/*
 * Draws the two steps through which a block takes a word: its card, then a choice among pictures
 * for its meaning. Both get the lesson state and the word's place in it from the caller. A right
 * pick is recorded in the shared lesson store, while a wrong one is reported to the caller alone.
 * The caller's way onward appears after the right pick, next to an offer to say the word on a
 * screen of its own.
 */
import { router } from 'expo-router';
import type { ReactNode } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { NextView } from '@/block-kit';
import type { VocabWord } from '@/services/http/vocabulary/vocab.records';
import { Button, PictureChoice, Text } from '@/ui';
import { playModel } from '@/voice/playback/play-model';
import type { PlaybackControl } from '@/voice/playback/playback';
import { RateSlider } from '@/voice/playback/rate-slider';
import { WordCardBody } from '../card/word-card-body';
import { pickOptions } from '../kit/pick-options';
import { pictureOptions } from '../kit/picture-options';
import { type EarlierPick, usePick } from '../kit/use-pick';
import { lesson, practiceHref, type VocabLessonState } from '../lesson/lesson-store';
import { StepLine, Verdict } from './lines';

type WordStepProps = { state: VocabLessonState; i: number; word: VocabWord; playback: PlaybackControl };

export function CardStep({ state, i, word, playback, onNext }: WordStepProps & { onNext: () => void }) {
  const { t } = useTranslation();
  const count = state.words.length;
  // The place i counts from 0. The first card announces the number of words instead of its place;
  // with three words, i = 1 is shown as word 2 of 3.
  return (
    <>
      <StepLine text={i === 0 ? t('blocks.vocab.intro', { count }) : t('blocks.vocab.wordOf', { n: i + 1, count })} />
      <WordCardBody word={word} playback={playback} imageSize={140} afterCard={<RateSlider compact />} />
      <Button label={t('common.continue')} onPress={onNext} />
    </>
  );
}

type PickStepProps = WordStepProps & {
  /** What an earlier visit has left of this pick. */
  earlier: EarlierPick;
  onMissed: (tries: number) => void;
  onward: ReactNode;
};

export function PickStep({ state, i, word, playback, earlier, onMissed, onward }: PickStepProps) {
  const { t } = useTranslation();
  const { selected, isRight, choose } = usePick(word.concept, earlier);

  // A tap for which choose returns null doesn't count, so it is neither recorded nor reported.
  // Otherwise the number of tries goes to exactly one side: to the word's result if the concept is
  // right, else to onMissed.
  function pick(concept: string) {
    const tries = choose(concept);
    if (tries === null) return;
    if (concept === word.concept) lesson.record(word.id, { pickTries: tries });
    else onMissed(tries);
  }
  // The right concept is handed to the pictures only after it was picked, so a wrong tap doesn't
  // give it away. From then on the pictures are disabled and the pick stands. A verdict in words
  // is shown for a wrong pick only.
  return (
    <>
      <StepLine text={t('blocks.vocab.wordOf', { n: i + 1, count: state.words.length })} />
      <View style={styles.head}>
        <Text variant="lead" style={styles.title}>
          {t('blocks.vocab.pickTitle')}
        </Text>
        <Button
          variant="secondary"
          size="xs"
          icon="speaker"
          fullWidth={false}
          label={word.text}
          onPress={() => playModel(playback, 'word', word)}
          style={styles.listen}
        />
      </View>
      <PictureChoice
        options={pictureOptions(t, pickOptions(state.pool, word, i))}
        selected={selected}
        correct={isRight ? word.concept : null}
        disabled={isRight}
        onSelect={pick}
      />
      {selected !== null && !isRight && <Verdict isRight={false} text={t('blocks.wrong')} />}
      {isRight && (
        <NextView style={styles.onward}>
          <Button
            variant="secondary"
            icon="mic"
            label={t('blocks.vocab.say')}
            onPress={() => router.navigate(practiceHref(word.id))}
          />
          {onward}
        </NextView>
      )}
    </>
  );
}

/**
 * The title grows from a basis of 150, so the listen button moves to a second row where both don't
 * fit. Its maximum width keeps a long word within the row.
 */
const styles = StyleSheet.create({
  head: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: 12 },
  title: { flexGrow: 1, flexBasis: 150 },
  listen: { maxWidth: '100%' },
  onward: { gap: 12 },
});
