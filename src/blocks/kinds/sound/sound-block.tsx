/*
 * Leads the learner through sorting, reading aloud and the result. `SoundBlock` only counts tries,
 * while `SoundTry` holds all answers of one try. Picks and scores meet in one state, `done`, which
 * an effect saves as the draft and `check` turns into the answer to send. Once a result is there,
 * it replaces both steps. The state lives above the steps, so moving between them loses nothing.
 */
import { useEffect, useState } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet } from 'react-native';
import { type BlockKindProps, blockErrorText, NextView, useBlockDraft, useSubmit } from '@/block-kit';
import { ownMember } from '@/core/own-member';
import type { BlockResult } from '@/services/http/path/blocks.records';
import { Button, ErrorLine, InView, Text } from '@/ui';
import { ReadAloud } from './read-aloud';
import type { SayScores } from './say-score';
import { SortWords } from './sort-words';
import { restoreSound } from './sound-draft';
import { Groups, RuleCard } from './sound-lesson';
import { SoundResult } from './sound-result';

/** The learner sorts words by their sound, then reads sentences aloud. */
export function SoundBlock(props: BlockKindProps<'sound'>) {
  // Each try is built anew, so that a score which comes late finds nothing of the next one.
  const [tries, setTries] = useState(0);
  // The changed key discards the old `SoundTry` with all its state. For a single try `onRetry` is
  // undefined, and the result then has no retry button.
  return (
    <SoundTry
      key={tries}
      {...props}
      isFirst={tries === 0}
      onRetry={props.isSingleTry ? undefined : () => setTries(tries + 1)}
    />
  );
}

type SoundTryProps = BlockKindProps<'sound'> & { isFirst: boolean; onRetry?: () => void };

function SoundTry({ block, submit, onDone, isFirst, onRetry }: SoundTryProps) {
  const { t } = useTranslation();
  const { words, groups, say } = block;
  const { initial, save } = useBlockDraft();
  // A block without words opens on the sentences, and its reading step gets no way back.
  const firstStep = words.length > 0 ? 'pick' : 'say';
  const [step, setStep] = useState<'pick' | 'say'>(firstStep);
  // The initialiser runs once per try. Only the first takes up the stored draft; a later one would
  // otherwise begin with the answers just graded.
  const [done, setDone] = useState(() => restoreSound(block, isFirst ? initial : null));
  const { sorting, scores } = done;
  // Kept here and not in `ReadAloud`, which unmounts when the learner goes back to the sorting.
  const [isGrading, setGrading] = useState(false);
  const [graded, setGraded] = useState<{ result: BlockResult; scores: SayScores } | null>(null);
  const { send, isSending, failure } = useSubmit(submit);
  // Counts places, not different words: with "ship" twice in the list, one pick lowers it by 2.
  const left = words.filter((word) => ownMember(sorting, word) === undefined).length;

  useEffect(() => {
    // The two key sets are merged just to see whether there is any entry. An untouched try is not
    // saved, so it cannot overwrite a stored draft with nothing.
    const hasEntry = Object.keys({ ...done.sorting, ...done.scores }).length > 0;
    if (graded === null && hasEntry) save(done);
  }, [done, graded, save]);

  const check = async () => {
    // Each sentence gets an entry, read or not. With two sentences and only the second scored 73,
    // this gives null for index 0 and 73 for index 1. A score of 0 stays 0.
    const said = say.map((_, index) => ({ index, score: scores[index]?.score ?? null }));
    const result = await send({ sort: sorting, say: said });
    // Without a result `done` is unchanged, so the learner can send the same answers again. The
    // scores are stored beside the result because the result view needs their notes.
    if (result) setGraded({ result, scores });
  };

  if (graded) return <SoundResult block={block} {...graded} onNext={() => onDone(graded.result)} onRetry={onRetry} />;
  return (
    <NextView key={step} isOpening={isFirst && step === firstStep} style={styles.step}>
      {step === 'pick' && (
        <>
          <Text variant="small" tone="muted">
            {t('blockSound.intro')}
          </Text>
          <RuleCard rule={block.rule} />
          <Groups groups={groups} />
          <SortWords
            words={words}
            groups={groups}
            sorting={sorting}
            onPick={(word, ipa) => setDone((before) => ({ ...before, sorting: { ...before.sorting, [word]: ipa } }))}
            left={left}
            locked={isSending}
          />
          {say.length > 0 ? (
            <Button label={t('blockSound.toSay')} onPress={() => setStep('say')} />
          ) : (
            <Button
              label={t('blockSound.check')}
              disabled={isSending || left === words.length}
              onPress={() => void check()}
            />
          )}
        </>
      )}
      {step === 'say' && say.length > 0 && (
        <ReadAloud
          sentences={say}
          scores={scores}
          onScored={(index, score) =>
            setDone((before) => ({ ...before, scores: { ...before.scores, [index]: score } }))
          }
          isGrading={isGrading}
          onGrading={setGrading}
          onBack={words.length > 0 ? () => setStep('pick') : undefined}
          onCheck={() => void check()}
          busy={isSending}
        />
      )}
      {failure && (
        <NextView>
          <InView>
            <ErrorLine message={blockErrorText(t, failure.error)} />
          </InView>
        </NextView>
      )}
    </NextView>
  );
}

const styles = StyleSheet.create({ step: { gap: 16 } });
