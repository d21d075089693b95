/*
 * Leads the learner through the listening sentences one by one and gathers how accurately each was
 * typed. The gate lets the walk start only with at least one sentence. `useWalk` supplies the
 * current item, and `goOn` stores a result before moving ahead. At the end `finish` reports the
 * mean to a waiting lesson, or opens the scenarios tab for a learner who came alone.
 */
import { useRef } from 'react';
import type { ContentBundle } from '@/services/http/account/content.records';
import { ContentGate } from '@/shell/content/content-gate';
import { reportFeatureDone } from '@/shell/navigation/feature-done';
import { openTab } from '@/shell/navigation/go-back';
import { SCREENS } from '@/shell/navigation/screens';
import { useExit } from '@/shell/navigation/way-out';
import { useGuide } from '@/voice/guide/use-guide';
import { useWalk } from '../drills/walk';
import { type DictationResult, dictationAccuracy } from './marking';
import { DictationSentence } from './sentence';

type DictationScreenProps = {
  /** A lesson sent the learner here and waits for the score. */
  isForLesson?: boolean;
};

export function DictationScreen({ isForLesson = false }: DictationScreenProps) {
  useGuide('dictation');
  return (
    <ContentGate when={({ listening }) => listening.items.length > 0}>
      {({ listening }) => <Dictation listening={listening} isForLesson={isForLesson} />}
    </ContentGate>
  );
}

/**
 * An empty list gives `null`, which avoids dividing by zero and stays distinct from a score of 0.
 * Accuracies of 1 and 0.5 give 0.75.
 */
const mean = (values: readonly number[]) =>
  values.length > 0 ? values.reduce((sum, value) => sum + value, 0) / values.length : null;

function Dictation({ listening, isForLesson }: { listening: ContentBundle['listening']; isForLesson: boolean }) {
  /** By sentence, so that a double tap on "Next" doesn't count one twice. */
  const accuracies = useRef(new Map<number, number>());
  const { leave, exit } = useExit('/', () => accuracies.current.size > 1);

  const finish = () => {
    if (isForLesson) {
      reportFeatureDone('dictation', mean([...accuracies.current.values()]));
      leave();
    } else {
      openTab(SCREENS.scenarios.href);
    }
  };
  const { item, ...place } = useWalk(listening.items, listening.startIndex, finish);
  if (!item) return null;

  // A `null` result leaves no entry, so that sentence drops out of the mean instead of counting as
  // 0. The score is stored before `next`, because the last step leads to `finish`, which reads the
  // map.
  const goOn = (result: DictationResult | null) => {
    if (result) accuracies.current.set(place.n, dictationAccuracy(item.text, result));
    place.next();
  };
  // The key gives every place its own instance, so no state of the last sentence shows in the
  // next.
  return <DictationSentence key={place.n} item={item} place={place} onDone={goOn} onExit={exit} />;
}
