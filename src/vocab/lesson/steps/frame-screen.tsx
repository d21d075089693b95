/*
 * Runs the frame step, in which the learner says a sentence with a gap. Each scored take passes
 * through `judge`, which stores the outcome for the word's rating and decides whether the gap is
 * filled. Until a take passes, the footer offers speaking and skipping; after that it offers only
 * the way on.
 */
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { PageTitle, Screen } from '@/ui';
import { useGuide } from '@/voice/guide/use-guide';
import { RateSlider } from '@/voice/playback/rate-slider';
import { HeardSentence } from '../../kit/heard-sentence';
import { overallLevel } from '../../kit/overall-level';
import { pictureGuideKey } from '../../kit/pick-options';
import { SayFooter } from '../../kit/say-footer';
import { type SpokenAnswer, useScoredSay } from '../../kit/use-scored-say';
import { VocabHeader } from '../../kit/vocab-header';
import { useWhyWrongSheet } from '../../why-wrong/use-why-wrong-sheet';
import { WhyWrongSheet } from '../../why-wrong/why-wrong-sheet';
import { resultOf } from '../lesson-store';
import { FrameCard, SentenceDots } from './frame-parts';
import { Step, type VisitProps } from './step';
import { StepButtons } from './step-buttons';

export const FrameScreen = () => <Step step="frame" view={FrameWord} />;

function FrameWord({ visit, word }: VisitProps) {
  const { t } = useTranslation();
  /** The last one in the right words. */
  const [answer, setAnswer] = useState<SpokenAnswer | null>(null);
  // A `near` take passes as well; only `bad` keeps the gap open.
  const isPassed = answer !== null && overallLevel(answer.result) !== 'bad';
  const sheet = useWhyWrongSheet();
  useGuide(pictureGuideKey('vocabFrame', word));
  const { index, frameWords } = visit.state;

  function judge(spoken: SpokenAnswer) {
    const { note, text } = word;
    const isOther = sheet.explain(spoken, { context: 'frame', correct: [spoken.text], note, word: text });
    setAnswer(isOther ? null : spoken);
    const isFailed = isOther || overallLevel(spoken.result) === 'bad';
    // A pass leaves `frameFailed` out on purpose: the store merges fields, so an earlier failure
    // stays. Failing once and then passing ends as `frameOk: true, frameFailed: true`, which
    // `ratingOf` makes `hard` and `modeOf` makes `frame`.
    visit.record(word.id, isFailed ? { frameOk: false, frameFailed: true } : { frameOk: true });
  }
  const say = useScoredSay({ wordId: word.id, part: 'frame', onResult: judge, paused: isPassed });

  // Skipping an untried sentence stores `frameOk: false`, so a word with one pick and a `good` say
  // drops from `good` to `hard`. The record must come before the move: on reaching the summary,
  // `lesson-sending` takes the reviews for the last time.
  function skip() {
    // A learner who came back to a sentence that they had managed doesn't lose it by going on.
    if (resultOf(visit.state, word.id).frameOk === null) visit.record(word.id, { frameOk: false });
    visit.advance();
  }

  // `index` counts within `frameWords` here: with three sentences, index 2 gives 3 < 3, so the
  // label names the summary.
  const nextLabel = t(index + 1 < frameWords.length ? 'vocab.next' : 'vocab.frame.toSummary');
  const footer = isPassed ? (
    <StepButtons visit={visit} label={nextLabel} onPress={visit.advance} />
  ) : (
    <>
      <SayFooter say={say} />
      <StepButtons visit={visit} variant="text" label={t('vocab.say.skip')} onPress={skip} />
    </>
  );
  return (
    <Screen spacing={16} footer={footer}>
      <VocabHeader trailing={<SentenceDots index={index} count={frameWords.length} />} />
      <PageTitle
        variant="h2"
        subVariant="bodyS"
        title={t('vocab.frame.title')}
        sub={t(word.imageUrl ? 'vocab.frame.sub' : 'vocab.frame.subNoImage')}
      />
      {word.frame && <FrameCard word={word} frame={word.frame} isFilled={isPassed} isMicOpen={say.hold.micOpen} />}
      <RateSlider compact />
      {answer && <HeardSentence answer={answer} />}
      <WhyWrongSheet info={sheet.info} onClose={sheet.close} />
    </Screen>
  );
}
