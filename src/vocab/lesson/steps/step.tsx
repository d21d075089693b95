import { Redirect, useFocusEffect } from 'expo-router';
import { type ComponentType, useState } from 'react';
import type { VocabWord } from '@/services/http/vocabulary/vocab.records';
import { useGoBack } from '@/shell/navigation/go-back';
import { currentWord, type LessonStep, lesson, STEP_HREF } from '../lesson-store';
import { useVisit, type Visit } from '../use-visit';

export type VisitProps = { visit: Visit; word: VocabWord };
type StepProps = { step: LessonStep; view: ComponentType<VisitProps> };

/** Shows the lesson's current word in `view`. An address that doesn't fit the lesson leads to where it stands. */
export function Step({ step, view }: StepProps) {
  const [found] = useState(lesson.get);
  const word = currentWord(found);
  if (!word) return <NoLesson />;
  if (found.step !== step) return <Redirect href={STEP_HREF[found.step]} />;
  return <TurnOf view={view} word={word} />;
}

function TurnOf({ view: View, word }: Pick<StepProps, 'view'> & { word: VocabWord }) {
  return <View visit={useVisit()} word={word} />;
}

/** A step's address outlives its lesson, as after a reload: it leads back, or to the start. */
export function NoLesson() {
  useFocusEffect(useGoBack('/'));
  return null;
}
