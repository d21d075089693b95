/*
 * Leads the learner through a vocabulary block: a card and then a pick for each word, then the
 * phrases, then the handing in. `view` holds the current place, `wayOn` works out what follows it
 * and `show` goes there. Word results come from the lesson state and phrase choices from `chosen`;
 * an effect saves both as a draft, together with the place. `finish` sends them and calls
 * `onGraded` once there is a result.
 */
import { useEffect, useState } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet } from 'react-native';
import { type BlockKindProps, blockErrorText, NextView, useBlockDraft, useSubmit } from '@/block-kit';
import { ownMember } from '@/core/own-member';
import type { BlockResult } from '@/services/http/path/blocks.records';
import { Button, ErrorLine } from '@/ui';
import { raiseTapShields } from '@/ui/tap-shield';
import { playModel } from '@/voice/playback/play-model';
import { usePlayback } from '@/voice/playback/playback';
import { type LessonPlan, resultOf } from '../lesson/lesson-store';
import { isExercise } from './collocation-rules';
import { CollocationExercise, CollocationIntro } from './collocations';
import type { VocabDraft, WordPlace } from './draft';
import { useBlockLesson } from './use-block-lesson';
import { CardStep, PickStep } from './word-steps';

/**
 * `i` counts words and `j` counts exercises. The code below tells the views apart by which of the
 * two they have.
 */
type BlockView = WordPlace | { kind: 'collocView' } | { kind: 'collocPick'; j: number };

type BlockLessonProps = Pick<BlockKindProps<'vocab'>, 'block' | 'submit' | 'isSingleTry'> & {
  plan: LessonPlan;
  start: VocabDraft;
  /** The block opens with it. */
  isFirst: boolean;
  onGraded: (result: BlockResult, results: VocabDraft['results']) => void;
};

export function BlockLesson({ block, plan, submit, isSingleTry, start, isFirst, onGraded }: BlockLessonProps) {
  const { t } = useTranslation();
  const playback = usePlayback();
  const { save } = useBlockDraft();
  const state = useBlockLesson(plan, start);
  // Begins as the `start` object itself, so `view === start` holds until the first `show`. `start`
  // has to stay the same object between renders: a new one with equal content would count as
  // progress.
  const [view, setView] = useState<BlockView>(start);
  const [missed, setMissed] = useState(start.missed);
  const [chosen, setChosen] = useState(start.chosen);
  const { send, isSending, failure } = useSubmit(submit);
  const { collocations } = block;
  // The other phrases appear in the introduction only and are not sent.
  const exercises = collocations.filter(isExercise);
  const results = state?.results ?? start.results;

  // Merely opening the block saves no draft. `chosen` needs no check, because a choice can only be
  // made once `view` has moved on.
  const hasBegun = view !== start || missed !== start.missed || results !== start.results;
  useEffect(() => {
    // The phrases have no place of their own: a learner who left among them comes back to the last word.
    const { kind, i }: WordPlace = 'i' in view ? view : { kind: 'pick', i: plan.words.length - 1 };
    if (hasBegun) save({ kind, i, results, sent: start.sent, chosen, ...(isSingleTry && { missed }) });
  }, [hasBegun, view, plan, results, start, isSingleTry, missed, chosen, save]);

  // Has to stay below the hooks, which must run in the same order at each render. While there is
  // no state, `results` are those of `start`, so the effect above saves nothing.
  if (!state) return null;

  function show(next: BlockView) {
    playback.stop();
    // The host's skip link may slide under the finger before the new layout is reported to its own shield.
    raiseTapShields();
    setView(next);
    // The misses belong to the view just left; kept, they would reach the next pick as its
    // `earlier` tries.
    setMissed(0);
  }

  const finish = async () => {
    // A word is correct with exactly one try: 2 tries count as wrong, and so do 0. A phrase
    // without a choice is left out of the list, and without exercises there is no list at all.
    const result = await send({
      words: state.words.map(({ id }) => ({ id, correct: resultOf(state, id).pickTries === 1 })),
      ...(exercises.length > 0 && {
        collocations: exercises.flatMap(({ text }) => {
          const choice = ownMember(chosen, text);
          return choice === undefined ? [] : [{ text, choice }];
        }),
      }),
    });
    // Without a result the learner stays in this view and can press the button again once the
    // sending is over.
    if (result) onGraded(result, results);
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
  // Only a draft leads to a pick that is solved already.
  const solvedTries = word && view === start ? resultOf(start, word.id).pickTries : 0;

  return (
    <NextView key={keyOf(view)} isOpening={isFirst && view === start} style={styles.view}>
      {view.kind === 'card' && word && (
        <CardStep
          state={state}
          i={view.i}
          word={word}
          playback={playback}
          onNext={() => {
            // The order matters: `show` stops the playback, so the word has to be played after it.
            show({ kind: 'pick', i: view.i });
            playModel(playback, 'word', word);
          }}
        />
      )}
      {view.kind === 'pick' && word && (
        <PickStep
          state={state}
          i={view.i}
          word={word}
          playback={playback}
          earlier={{ tries: solvedTries || missed, isSolved: solvedTries > 0 }}
          onMissed={setMissed}
          onward={onward}
        />
      )}
      {view.kind === 'collocView' && <CollocationIntro items={collocations} onward={onward} />}
      {view.kind === 'collocPick' && exercise && (
        <CollocationExercise
          exercise={exercise}
          place={{ n: view.j + 1, count: exercises.length }}
          chosen={ownMember(chosen, exercise.text)}
          // One try: of two taps in a row the first counts.
          onChoose={(choice) => setChosen((before) => ({ [exercise.text]: choice, ...before }))}
          onward={onward}
        />
      )}
    </NextView>
  );
}

/**
 * Gives `pick 0`, `card 1` or `collocPick 1`, for example. As a React key it mounts each view
 * anew; otherwise two exercises in a row would be one component, and what the first kept in its
 * state would show in the second.
 */
const keyOf = (view: BlockView) => `${view.kind} ${'i' in view ? view.i : ''}${'j' in view ? view.j : ''}`;

/** What follows a view that has been answered; null where the block is handed in. */
function wayOn(view: BlockView, words: number, collocations: number, exercises: number) {
  // With 3 words, 2 phrases and 1 exercise, word 0 leads to card 1, word 2 to the introduction,
  // that to exercise 0, and exercise 0 to null. Without phrases word 2 already gives null.
  if ('i' in view) {
    if (view.i + 1 < words) return { label: 'next', to: { kind: 'card', i: view.i + 1 } } as const;
    return collocations > 0 ? ({ label: 'toCollocations', to: { kind: 'collocView' } } as const) : null;
  }
  // The introduction has no `j` and so leads to exercise 0. If no phrase is an exercise, 0 is
  // already too high and the block is handed in from the introduction.
  const j = 'j' in view ? view.j + 1 : 0;
  if (j >= exercises) return null;
  return { label: j === 0 ? 'collocPractice' : 'collocNext', to: { kind: 'collocPick', j } } as const;
}

const styles = StyleSheet.create({ view: { gap: 14 } });
