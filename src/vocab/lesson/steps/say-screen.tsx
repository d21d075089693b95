/*
 * Asks the learner to say a word aloud and, once that take is graded, its first example sentence.
 * The lesson's step and the practice above another screen share one view and differ in what they
 * do with the best level when the learner goes on. A graded take comes back through the scoring
 * hook, is kept as the word's or the sentence's result, and that result decides which part is
 * asked for next. The lesson hears of a level only when the learner moves on, not with each take.
 */
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { compareLevels, type PronunciationResult } from '@/services/http/lab/pronunciation-result.records';
import type { VocabWord } from '@/services/http/vocabulary/vocab.records';
import { useGoBack } from '@/shell/navigation/go-back';
import { Banner, InView, PageTitle, Screen } from '@/ui';
import { useGuide } from '@/voice/guide/use-guide';
import { usePlayback } from '@/voice/playback/playback';
import { overallLevel, type SayLevel } from '../../kit/overall-level';
import { pictureGuideKey } from '../../kit/pick-options';
import { SayFooter } from '../../kit/say-footer';
import { useScoredSay } from '../../kit/use-scored-say';
import { keepLesson, VocabHeader } from '../../kit/vocab-header';
import { lesson } from '../lesson-store';
import type { Visit } from '../use-visit';
import { LessonTools } from './lesson-tools';
import { SentenceCard, WordToSay } from './say-cards';
import { NoLesson, Step, type VisitProps } from './step';
import { StepButtons } from './step-buttons';

/** With `practiceId`, one word of the running lesson is practised above the screen that asked for it. */
export function SayScreen({ practiceId }: { practiceId?: string }) {
  return practiceId ? <Practice wordId={practiceId} /> : <Step step="say" view={LessonSay} />;
}

function LessonSay({ visit, word }: VisitProps) {
  function next(sayLevel: SayLevel | null) {
    // A learner who came back to the word and goes on in silence keeps the level that they had.
    if (sayLevel) visit.record(word.id, { sayLevel });
    // Recording comes before this because a visit stops being current once the lesson has moved
    // on, and its record would then do nothing.
    visit.advance();
  }
  return <SayWord word={word} visit={visit} onNext={next} />;
}

function Practice({ wordId }: { wordId: string }) {
  // Read once, so the word and the id compared in done stay those of the lesson that was running
  // when the screen opened.
  const [found] = useState(lesson.get);
  const goBack = useGoBack('/');
  const word = found.words.find(({ id }) => id === wordId);

  function done(sayLevel: SayLevel | null) {
    // If another lesson has taken over the store since then, the level is dropped rather than
    // written into a lesson it wasn't earned in.
    if (sayLevel && lesson.get().id === found.id) lesson.record(wordId, { sayLevel });
    goBack();
  }
  return word ? <SayWord word={word} onNext={done} /> : <NoLesson />;
}

/**
 * Without a visit there are no lesson tools and no Back button, and the header exits with
 * keepLesson. onNext gets null when no take of the word was graded.
 */
type SayWordProps = { word: VocabWord; visit?: Visit; onNext: (best: SayLevel | null) => void };

function SayWord({ word, visit, onNext }: SayWordProps) {
  const { t } = useTranslation();
  const playback = usePlayback();
  const [wordResult, setWordResult] = useState<PronunciationResult | null>(null);
  const [exampleResult, setExampleResult] = useState<PronunciationResult | null>(null);
  // Only takes of the word count here: onResult returns early for the sentence, so a poor sentence
  // never lowers the level.
  const [best, setBest] = useState<SayLevel | null>(null);
  useGuide(pictureGuideKey('vocabSay', word));

  const [example] = word.examples;
  // Any graded take of the word, even a bad one, moves on to the sentence. A word without examples
  // stays on 'word' for every take.
  const part = wordResult && example ? 'example' : 'word';
  // The last part asked for decides whether the learner has passed. With an example, a good word
  // alone isn't enough: the sentence must be graded too, and anything but 'bad' passes.
  const deciding = example ? exampleResult : wordResult;
  const say = useScoredSay({
    wordId: word.id,
    part,
    passed: deciding !== null && overallLevel(deciding) !== 'bad',
    onResult({ result }) {
      if (part === 'example') return setExampleResult(result);
      const level = overallLevel(result);
      setWordResult(result);
      // A repeated take replaces the level unless compareLevels puts the earlier one higher.
      setBest((before) => (before && compareLevels(before, level) > 0 ? before : level));
    },
  });
  const sentenceLevel = exampleResult && overallLevel(exampleResult);

  // One button serves as Skip until the word has a result and as Next afterwards. It is disabled
  // only while a take is being made, so the learner can go on while grading is still running.
  const footer = (
    <>
      <SayFooter say={say} hint={wordResult ? t('vocab.say.retryHint') : undefined} />
      <StepButtons
        visit={visit}
        variant={wordResult ? 'primary' : 'text'}
        label={t(wordResult ? 'vocab.next' : 'vocab.say.skip')}
        disabled={say.isTaking}
        onPress={() => onNext(best)}
      />
    </>
  );
  return (
    <Screen spacing={16} footer={footer}>
      {visit ? <VocabHeader trailing={<LessonTools visit={visit} />} /> : <VocabHeader onExit={keepLesson} />}
      <PageTitle variant="h2" title={t('vocab.say.title')} />
      <WordToSay word={word} result={wordResult} playback={playback} isMicOpen={say.hold.micOpen} />
      {wordResult && example ? (
        <SentenceCard text={example} audioUrl={word.exampleAudioUrls[0]} result={exampleResult} playback={playback} />
      ) : null}
      {sentenceLevel && say.failure === null && (
        <InView>
          <Banner
            variant={sentenceLevel === 'bad' ? 'warn' : 'ok'}
            message={t(`vocab.say.sentence.${sentenceLevel}`)}
          />
        </InView>
      )}
    </Screen>
  );
}
