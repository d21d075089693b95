import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet } from 'react-native';
import { type BlockKindProps, blockErrorText, NextView, ResultBox, useSubmit } from '@/blocks/kit';
import type { BlockResult } from '@/services/http/path/blocks.records';
import { Button, ErrorLine } from '@/ui';
import { raiseTapShields } from '@/ui/tap-shield';
import { usePlayback } from '@/voice/playback/playback';
import { playModel } from '../kit/play-model';
import { type LessonPlan, resultOf } from '../lesson/lesson-store';
import { isExercise } from './collocation-rules';
import { CollocationExercise, CollocationIntro, Collocations } from './collocations';
import type { WordPlace } from './draft';
import { useBlockLesson } from './use-block-lesson';
import { CardStep, PickStep } from './word-steps';

type BlockView = WordPlace | { kind: 'collocView' } | { kind: 'collocPick'; j: number };

export function BlockLesson({
  block,
  plan,
  submit,
  onDone,
  isSingleTry,
}: BlockKindProps<'vocab'> & { plan: LessonPlan }) {
  const { t } = useTranslation();
  const playback = usePlayback();
  const { state, start, notePlace, accepted } = useBlockLesson(plan);
  const [view, setView] = useState<BlockView>(start);
  const [chosen, setChosen] = useState<ReadonlyMap<string, string>>(new Map());
  const [result, setResult] = useState<BlockResult | null>(null);
  const { send, isSending, failure } = useSubmit(submit);
  const { collocations } = block;
  const exercises = collocations.filter(isExercise);

  if (result) {
    const words = result.items.filter(({ key }) => !String(key).startsWith('colloc:'));
    const right = words.filter(({ correct }) => correct).length;
    return (
      <NextView key="done" style={styles.view}>
        <ResultBox
          result={result}
          hasSecondTry={!isSingleTry}
          title={t('blocks.vocab.summary', { right, count: words.length })}
        />
        <Collocations items={collocations} />
        <Button label={t('blocks.next')} onPress={() => onDone(result)} />
      </NextView>
    );
  }
  if (!state) return null;

  function show(next: BlockView) {
    playback.stop();
    // The host's skip link may slide under the finger before the new layout is reported to its own shield.
    raiseTapShields();
    setView(next);
    if ('i' in next) notePlace(next);
  }

  const finish = async () => {
    const graded = await send({
      words: state.words.map(({ id }) => ({ id, correct: resultOf(state, id).pickTries === 1 })),
      ...(exercises.length > 0 && {
        collocations: exercises.flatMap(({ text }) => {
          const choice = chosen.get(text);
          return choice === undefined ? [] : [{ text, choice }];
        }),
      }),
    });
    if (!graded) return;
    accepted();
    setResult(graded);
  };

  const way = wayOn(view, state.words.length, collocations.length, exercises.length);
  const onward = (
    <>
      <ErrorLine message={failure && blockErrorText(t, failure.error)} />
      <Button
        label={t(`blocks.vocab.${way?.label ?? 'finish'}`)}
        disabled={isSending}
        onPress={way ? () => show(way.to) : () => void finish()}
      />
    </>
  );
  const word = 'i' in view ? state.words[view.i] : undefined;
  const exercise = 'j' in view ? exercises[view.j] : undefined;

  return (
    <NextView key={keyOf(view)} isOpening={view === start} style={styles.view}>
      {view.kind === 'card' && word && (
        <CardStep
          state={state}
          i={view.i}
          word={word}
          playback={playback}
          onNext={() => {
            show({ kind: 'pick', i: view.i });
            playModel(playback, 'word', word);
          }}
        />
      )}
      {view.kind === 'pick' && word && (
        <PickStep state={state} i={view.i} word={word} playback={playback} onward={onward} />
      )}
      {view.kind === 'collocView' && <CollocationIntro items={collocations} onward={onward} />}
      {view.kind === 'collocPick' && exercise && (
        <CollocationExercise
          exercise={exercise}
          place={{ n: view.j + 1, count: exercises.length }}
          chosen={chosen.get(exercise.text)}
          // One try: of two taps in a row the first counts.
          onChoose={(choice) => setChosen((before) => new Map([[exercise.text, choice], ...before]))}
          onward={onward}
        />
      )}
    </NextView>
  );
}

const keyOf = (view: BlockView) => `${view.kind} ${'i' in view ? view.i : ''}${'j' in view ? view.j : ''}`;

/** What follows a view that has been answered; null where the block is handed in. */
function wayOn(view: BlockView, words: number, collocations: number, exercises: number) {
  if ('i' in view) {
    if (view.i + 1 < words) return { label: 'next', to: { kind: 'card', i: view.i + 1 } } as const;
    return collocations > 0 ? ({ label: 'toCollocations', to: { kind: 'collocView' } } as const) : null;
  }
  const j = 'j' in view ? view.j + 1 : 0;
  if (j >= exercises) return null;
  return { label: j === 0 ? 'collocPractice' : 'collocNext', to: { kind: 'collocPick', j } } as const;
}

const styles = StyleSheet.create({ view: { gap: 14 } });
