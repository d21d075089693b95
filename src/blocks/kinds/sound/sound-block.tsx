import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet } from 'react-native';
import { type BlockKindProps, blockErrorText, NextView, useBlockDraft, useSubmit } from '@/block-kit';
import { ownMember } from '@/core/own-member';
import type { BlockResult } from '@/services/http/path/blocks.records';
import type { AnswersByKey } from '@/services/http/path/blocks-attempt.records';
import { Button, ErrorLine, Text } from '@/ui';
import { ReadAloud } from './read-aloud';
import type { SayScore, SayScores } from './say-score';
import { SortWords } from './sort-words';
import { Groups, RuleCard } from './sound-lesson';
import { SoundResult } from './sound-result';

/** The learner sorts words by their sound, then reads sentences aloud. */
export function SoundBlock(props: BlockKindProps<'sound'>) {
  // Each try is built anew, so that a score which comes late finds nothing of the next one.
  const [tries, setTries] = useState(0);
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
  const { noteEntry } = useBlockDraft();
  const firstStep = words.length > 0 ? 'pick' : 'say';
  const [step, setStep] = useState<'pick' | 'say'>(firstStep);
  const [sorting, setSorting] = useState<AnswersByKey>({});
  const [scores, setScores] = useState<SayScores>({});
  const [isGrading, setGrading] = useState(false);
  const [graded, setGraded] = useState<{ result: BlockResult; scores: SayScores } | null>(null);
  const { send, isSending, failure } = useSubmit(submit);
  const left = words.filter((word) => ownMember(sorting, word) === undefined).length;

  const pick = (word: string, ipa: string) => {
    noteEntry();
    setSorting((sorted) => ({ ...sorted, [word]: ipa }));
  };
  const keepScore = (index: number, score: SayScore) => {
    noteEntry();
    setScores((scored) => ({ ...scored, [index]: score }));
  };
  const check = async () => {
    const said = say.map((_, index) => ({ index, score: scores[index]?.score ?? null }));
    const result = await send({ sort: sorting, say: said });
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
          <SortWords words={words} groups={groups} sorting={sorting} onPick={pick} left={left} locked={isSending} />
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
          onScored={keepScore}
          isGrading={isGrading}
          onGrading={setGrading}
          onBack={words.length > 0 ? () => setStep('pick') : undefined}
          onCheck={() => void check()}
          busy={isSending}
        />
      )}
      {failure && (
        <NextView>
          <ErrorLine message={blockErrorText(t, failure.error)} />
        </NextView>
      )}
    </NextView>
  );
}

const styles = StyleSheet.create({ step: { gap: 16 } });
