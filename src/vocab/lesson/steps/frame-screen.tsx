import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { PageTitle, Screen } from '@/ui';
import { useGuide } from '@/voice/guide/use-guide';
import { RateSlider } from '@/voice/playback/rate-slider';
import { overallLevel } from '../../kit/overall-level';
import { SayFooter } from '../../kit/say-footer';
import { type SpokenAnswer, useScoredSay } from '../../kit/use-scored-say';
import { VocabHeader } from '../../kit/vocab-header';
import { useWhyWrongSheet } from '../../why-wrong/use-why-wrong-sheet';
import { WhyWrongSheet } from '../../why-wrong/why-wrong-sheet';
import { resultOf } from '../lesson-store';
import { FrameCard, FramePassed, TurnDots } from './frame-parts';
import { Step, type TurnProps } from './step';
import { StepButtons } from './step-buttons';

export const FrameScreen = () => <Step step="frame" view={FrameTurn} />;

function FrameTurn({ turn, word }: TurnProps) {
  const { t } = useTranslation();
  const [passed, setPassed] = useState<SpokenAnswer | null>(null);
  const sheet = useWhyWrongSheet();
  useGuide('vocabFrame');
  const { index, frameWords } = turn.state;

  function judge(answer: SpokenAnswer) {
    if (answer.match !== false && overallLevel(answer.result) !== 'bad') {
      setPassed(answer);
      return turn.record(word.id, { frameOk: true });
    }
    turn.record(word.id, { frameOk: false, frameFailed: true });
    const said = answer.heard ?? null;
    sheet.open({ context: 'frame', said, correct: [answer.text], note: word.note, word: word.text });
  }
  const say = useScoredSay({ wordId: word.id, part: 'frame', onResult: judge, paused: passed !== null });

  function skip() {
    // A learner who came back to a sentence that they had managed doesn't lose it by going on.
    if (resultOf(turn.state, word.id).frameOk === null) turn.record(word.id, { frameOk: false });
    turn.advance();
  }

  const nextLabel = t(index + 1 < frameWords.length ? 'vocab.next' : 'vocab.frame.toSummary');
  const footer = passed ? (
    <StepButtons turn={turn} label={nextLabel} onPress={turn.advance} />
  ) : (
    <>
      <SayFooter say={say} />
      <StepButtons turn={turn} variant="text" label={t('vocab.say.skip')} disabled={say.scoring} onPress={skip} />
    </>
  );
  return (
    <Screen guideRoom spacing={16} followsEnd={passed !== null} footer={footer}>
      <VocabHeader trailing={<TurnDots index={index} count={frameWords.length} />} />
      <PageTitle variant="h2" subVariant="bodyS" title={t('vocab.frame.title')} sub={t('vocab.frame.sub')} />
      {word.frame && (
        <FrameCard word={word} frame={word.frame} isFilled={passed !== null} isMicOpen={say.hold.micOpen} />
      )}
      <RateSlider compact />
      {passed && <FramePassed answer={passed} />}
      <WhyWrongSheet info={sheet.info} onClose={sheet.close} />
    </Screen>
  );
}
