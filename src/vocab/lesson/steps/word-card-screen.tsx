/*
 * Starts or resumes a word lesson and shows the card of its current word. An address without a set
 * or word returns to a lesson that is under way; otherwise a plan is loaded, which either becomes
 * a new lesson or leads to the screen for a day with nothing new. The lesson has to be in the
 * store before Step is rendered, because Step reads it once.
 */
import { useEffect, useState } from 'react';
import { useTranslation } from 'react-i18next';
import { useAsync } from '@/core/use-async';
import { DataPending, Screen, Text } from '@/ui';
import { useGuide } from '@/voice/guide/use-guide';
import { usePlayback } from '@/voice/playback/playback';
import { RateSlider } from '@/voice/playback/rate-slider';
import { WordCardBody } from '../../card/word-card-body';
import { pictureGuideKey } from '../../kit/pick-options';
import { VocabHeader } from '../../kit/vocab-header';
import { startLesson } from '../lesson-sending';
import { type LessonPlan, lesson } from '../lesson-store';
import { LessonTools } from './lesson-tools';
import { NothingNew } from './nothing-new';
import { type LessonRequest, planLesson } from './plan-lesson';
import { Step, type VisitProps } from './step';
import { StepButtons } from './step-buttons';

/** The entry of every word lesson, and its card step. */
export function WordCardScreen(request: LessonRequest) {
  // Decided once, on the first render. Worked out again later, it would turn true as soon as
  // Opening had started a lesson, and the card would be replaced by a second one.
  const [isRunning] = useState(() => !request.set && !request.word && lesson.get().words.length > 0);
  return isRunning ? <Step step="card" view={CardWord} /> : <Opening {...request} />;
}

function Opening(request: LessonRequest) {
  const load = useAsync(() => planLesson(request));
  if (load.status !== 'ready') {
    return (
      <Screen>
        <VocabHeader />
        <DataPending load={load} layout="cards" />
      </Screen>
    );
  }
  // A plan is recognised by its key; the other answer, such as { paused: null, due: 2 }, is handed
  // on as props.
  return 'plan' in load.data ? <NewLesson plan={load.data.plan} /> : <NothingNew {...load.data} />;
}

function NewLesson({ plan }: { plan: LessonPlan }) {
  const [id, setId] = useState<number | null>(null);
  // Starting a lesson changes the store, so it happens in an effect, and nothing is shown until
  // the id is there. The id is also the key of Step: a new lesson gets a fresh one instead of the
  // state kept from the last.
  useEffect(() => setId(startLesson(plan)), [plan]);
  return id === null ? null : <Step key={id} step="card" view={CardWord} />;
}

function CardWord({ visit, word }: VisitProps) {
  const { t } = useTranslation();
  const playback = usePlayback();
  useGuide(pictureGuideKey('vocabCard', word));
  const { title, index, words } = visit.state;
  // The index counts from zero: index 0 of two words reads as word 1 of 2.
  const place = { n: index + 1, total: words.length };

  return (
    <Screen spacing={16} footer={<StepButtons visit={visit} label={t('vocab.next')} onPress={visit.advance} />}>
      <VocabHeader trailing={<LessonTools visit={visit} />} />
      <Text variant="small" weight="semibold" tone="muted">
        {title ? t('vocab.progress', { ...place, title }) : t('vocab.progressNoTitle', place)}
      </Text>
      <WordCardBody word={word} playback={playback} afterCard={<RateSlider />} />
    </Screen>
  );
}
