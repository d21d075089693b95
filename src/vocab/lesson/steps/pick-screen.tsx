/*
 * Runs the pick step, in which the learner hears a word and taps the picture that fits. The guide
 * speaks first and the word follows by itself, unless the learner has already asked for it. Taps
 * are counted by `usePick`, and the count reaches the lesson only through the next button, which
 * opens after the right tap. Leaving earlier therefore stores no pick result.
 */
import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { useTranslation } from 'react-i18next';
import { Card, PageTitle, PictureChoice, Screen, Text } from '@/ui';
import { useIsLowWindow } from '@/ui/layout/window-class';
import { usePalette } from '@/ui/theme';
import { guideFirst } from '@/voice/guide/guide-voice';
import { useGuide } from '@/voice/guide/use-guide';
import { usePlayback } from '@/voice/playback/playback';
import { RateSlider } from '@/voice/playback/rate-slider';
import { useAskedSound } from '@/voice/playback/use-asked-sound';
import { ListenChip } from '../../kit/listen-chip';
import { wordMeaning } from '../../kit/meanings';
import { pickOptions, pictureGuideKey, shuffled } from '../../kit/pick-options';
import { pictureOptions } from '../../kit/picture-options';
import { usePick } from '../../kit/use-pick';
import { VocabHeader } from '../../kit/vocab-header';
import { LessonTools } from './lesson-tools';
import { Step, type VisitProps } from './step';
import { StepButtons } from './step-buttons';

export const PickScreen = () => <Step step="pick" view={PickWord} />;

function PickWord({ visit, word }: VisitProps) {
  const { t } = useTranslation();
  const { colors } = usePalette();
  const isLow = useIsLowWindow();
  const { pool, index } = visit.state;
  // The initialiser runs once per mount, so the pictures keep their places. Shuffling on each
  // render would move them under the learner's finger after a wrong tap.
  const [options] = useState(() => shuffled(pickOptions(pool, word, index)));
  const [guideKey] = useState(() => pictureGuideKey('vocabPick', word, pool, index));
  const { selected, tries, isRight, choose } = usePick(word.concept);
  const playback = usePlayback();
  const sound = useAskedSound(playback, 'word', word);
  // A ref, because the wait for the guide must see a tap made in the meantime, and nothing on
  // screen depends on it.
  const hasPlayed = useRef(false);
  useGuide(guideKey);

  function listen() {
    hasPlayed.current = true;
    void sound.listen();
  }
  // A learner who didn't wait for the guide has started the word already: once more would stop it.
  const listenFirst = useEffectEvent(() => !hasPlayed.current && listen());
  // `guideKey` is held in state and never changes, so this runs once for the word. The effect
  // event reads the current `listen` without becoming a dependency, which would start the guide
  // again on later renders.
  useEffect(() => void guideFirst(guideKey).then(() => listenFirst()), [guideKey]);

  // Three taps on a heard word store 3, which `ratingOf` turns into `hard`. For an unheard word 1
  // is stored and not 0, since 0 would count as not practised.
  function next() {
    // Who never heard the word could only guess, and isn't marked down for that.
    visit.record(word.id, { pickTries: sound.isHeard ? tries : 1 });
    visit.advance();
  }

  // `correct` stays null until the first tap, so the choice isn't given the answer beforehand.
  // After the right tap the pictures are disabled and the next button opens.
  return (
    <Screen
      followsEnd={selected !== null}
      spacing={isLow ? 8 : 16}
      footer={<StepButtons visit={visit} label={t('vocab.next')} disabled={!isRight} onPress={next} />}
    >
      <VocabHeader trailing={<LessonTools visit={visit} />} />
      <PageTitle variant="h2" title={t('vocab.pick.title')} />
      <ListenChip label={t('vocab.pick.listenAgain')} playing={playback.playing === 'word'} onPress={listen} />
      <RateSlider compact={isLow} />
      <PictureChoice
        options={pictureOptions(t, options)}
        selected={selected}
        correct={selected === null ? null : word.concept}
        disabled={isRight}
        onSelect={choose}
      />
      {selected !== null && (
        <Card
          aria-live="polite"
          tone="soft"
          padding={12}
          radius="lg"
          style={{ backgroundColor: isRight ? colors.okBg : colors.dangerBg }}
        >
          <Text variant="bodyS" weight="semibold" tone={isRight ? 'ok' : 'danger'}>
            {isRight
              ? t('vocab.pick.right', { word: word.text, meaning: wordMeaning(t, word) })
              : t('vocab.pick.wrong')}
          </Text>
        </Card>
      )}
    </Screen>
  );
}
