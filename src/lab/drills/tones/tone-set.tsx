/*
 * Runs one listening question: a word is drawn at random, played on request, and compared with the
 * tile the learner taps. The drawn index and the picked index are the whole state; the verdict,
 * the tip, the tiles' marks and the footer follow from them. Before the answer a tap goes through
 * the asked sound, after it the tiles become players for comparing the words. The parent has to
 * remount the component for a new question, as nothing here resets the two indexes.
 */
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { contentText } from '@/core/i18n/content-text';
import { getTarget, l1Key, useL1 } from '@/core/target';
import { Banner, Button, Card, Header, PageTitle, Screen, Steps, TapShield, Text } from '@/ui';
import { playModel } from '@/voice/playback/play-model';
import { usePlayback } from '@/voice/playback/playback';
import { RateSlider } from '@/voice/playback/rate-slider';
import { Silence } from '@/voice/playback/silence';
import { useAskedSound } from '@/voice/playback/use-asked-sound';
import { AnswerOutcome } from '../answer-outcome';
import { answerState } from '../answer-tile';
import { PlayButton } from '../play-button';
import type { WalkPlace } from '../walk';
import { type Tone, type ToneOption, ToneTile } from './tone-tile';

type ToneSetProps = {
  options: readonly ToneOption[];
  tones: readonly Tone[];
  place: WalkPlace;
  onExit: () => void;
};

/** Words that differ only in tone. One of them is played, and the learner tells which. */
export function ToneSet({ options, tones, place, onExit }: ToneSetProps) {
  const { t } = useTranslation();
  const playback = usePlayback();
  // Drawn in the initialiser so that rendering again can't change the question. With three
  // options, 0.99 gives floor(2.97) = 2, the last index.
  const [played] = useState(() => Math.floor(Math.random() * options.length));
  // Null means no answer yet. Index 0 is a real answer, so compare with null and don't test for
  // truthiness.
  const [picked, setPicked] = useState<number | null>(null);
  const [l1] = useL1();

  const isAnswered = picked !== null;
  const isRight = picked === played;
  const progress = t('toneDrill.progress', { n: place.n, total: place.total });
  // An option names its tone by id, and the drill may have no entry for it; what shows the tone
  // then falls back on the id itself.
  const toneOf = (option: ToneOption | undefined) => tones.find(({ id }) => id === option?.tone);
  const asked = options[played];
  const askedTone = toneOf(asked)?.name ?? asked?.tone ?? '';
  const outcome = isAnswered
    ? t(isRight ? 'toneDrill.correct' : 'toneDrill.wrong', { word: asked?.word ?? '', tone: askedTone })
    : null;
  // Held back until the answer, because it concerns the tone that was played and would give it
  // away.
  const tip = isAnswered && asked ? contentText(t, l1Key('tips', l1, getTarget(), asked.tone)) : null;

  const modelOf = (option: ToneOption | undefined) => ({ text: option?.word ?? '', audioUrl: option?.audioUrl });
  // The sound id is made from the option's index, as in `press`. After the answer the tile of the
  // asked word therefore plays under this same id, which is why the play button checks
  // `isAnswered` before it shows itself as playing.
  const sound = useAskedSound(playback, `w${played}`, modelOf(asked));
  // The meaning of a tap depends on the answer. Once there is one, the tile plays its own word and
  // `picked` stays as it is, so the first choice counts.
  const press = (index: number) => {
    if (isAnswered) return playModel(playback, `w${index}`, modelOf(options[index]));
    // `answer` decides whether the tap counts: before the word has been played, it plays the word
    // instead of running this callback. When it counts, the sound is stopped first, so that the
    // verdict doesn't appear over a word still playing.
    sound.answer(() => {
      playback.stop();
      setPicked(index);
    });
  };

  // The footer offers to skip before the answer and to go on after it; both call `place.next`, so
  // a skipped set isn't repeated.
  return (
    <Screen
      spacing={16}
      opensAtEnd={!place.isFirst}
      followsEnd={isAnswered}
      footer={
        isAnswered ? (
          <Button label={t(place.isLast ? 'toneDrill.finish' : 'toneDrill.next')} onPress={place.next} />
        ) : (
          <TapShield>
            <Button variant="text" label={t('toneDrill.skip')} onPress={place.next} />
          </TapShield>
        )
      }
    >
      <Header
        leading="close"
        leadingLabel={t('toneDrill.back')}
        onLeadingPress={onExit}
        mode="luyen"
        trailing={progress}
      />
      <PageTitle title={t('toneDrill.title')} sub={t('toneDrill.sub')} subVariant="bodyS" />
      <Card style={styles.card}>
        <View style={styles.row}>
          <PlayButton
            label={t('toneDrill.play')}
            isPlaying={!isAnswered && playback.playing === `w${played}`}
            onPress={sound.listen}
          />
          <Text variant="bodyS" style={styles.hint}>
            {t(isAnswered ? 'toneDrill.compareHint' : 'toneDrill.listenHint')}
          </Text>
        </View>
        <RateSlider compact />
        <View>
          <View style={styles.tiles}>
            {options.map((option, index) => (
              <ToneTile
                // biome-ignore lint/suspicious/noArrayIndexKey: an option is its place in the set.
                key={index}
                option={option}
                tone={toneOf(option)}
                state={answerState(index, played, picked)}
                isAnswered={isAnswered}
                onPress={() => press(index)}
              />
            ))}
          </View>
          <AnswerOutcome isRight={isRight} text={outcome} />
        </View>
      </Card>
      <Silence sound={sound} />
      {tip && <Banner title={t('toneDrill.tipTitle', { tone: askedTone })} message={tip} />}
      <Steps total={place.total} done={place.n} label={progress} />
    </Screen>
  );
}

const styles = StyleSheet.create({
  card: { gap: 14 },
  row: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  hint: { flex: 1 },
  tiles: { flexDirection: 'row', flexWrap: 'wrap', gap: 10 },
});
