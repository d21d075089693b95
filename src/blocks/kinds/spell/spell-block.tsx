/*
 * Leads the learner through the spelled items one by one, then perhaps through a spoken part, and
 * ends with the result. One try holds the typed texts, the stage, the spoken letters and the
 * verdicts, so they survive moving between the views. Texts are saved as a draft until the
 * verdicts arrive. A retry replaces the whole try by a new one.
 */
import { useEffect, useState } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { type BlockKindProps, blockErrorText, NextView, useBlockDraft, useSubmit } from '@/block-kit';
import type { BlockResult } from '@/services/http/path/blocks.records';
import type { AnswersByKey } from '@/services/http/path/blocks-attempt.records';
import { Button, ErrorLine } from '@/ui';
import { SaySpelling } from './say-spelling';
import { SpellResult } from './spell-result';
import { restoreTyped } from './spelling';
import { TypeItem } from './type-item';

type Said = readonly string[] | null;

/** The learner types what is spelled out, and then spells something aloud. */
export function SpellBlock(props: BlockKindProps<'spell'>) {
  // Each try is built anew, so that letters which come late find nothing of the next one.
  const [tries, setTries] = useState(0);
  // A block with a single try gets no onRetry, and without it the result shows no button to try
  // again.
  return (
    <SpellTry
      key={tries}
      {...props}
      isFirst={tries === 0}
      onRetry={props.isSingleTry ? undefined : () => setTries(tries + 1)}
    />
  );
}

type SpellTryProps = BlockKindProps<'spell'> & { isFirst: boolean; onRetry?: () => void };

function SpellTry({ block, submit, onDone, isFirst, onRetry }: SpellTryProps) {
  const { t } = useTranslation();
  const { initial, save } = useBlockDraft();
  // Texts are kept by the index of their item. A later try passes null, because the saved draft
  // still holds the answers that were just graded.
  const [typed, setTyped] = useState<AnswersByKey>(() => restoreTyped(block.items, isFirst ? initial : null));
  /** The place of the item that is typed, or the speaking after the last. */
  const [stage, setStage] = useState<number | 'say'>(0);
  // Kept here and not in the speaking view, which is taken down when the learner goes back to the
  // items.
  const [said, setSaid] = useState<Said>(null);
  // Holds the letters that were really sent, which are null after a skip, so the result shows what
  // was graded.
  const [graded, setGraded] = useState<{ result: BlockResult; said: Said } | null>(null);
  const { send, isSending, failure } = useSubmit(submit);
  const message = failure && blockErrorText(t, failure.error);
  const last = block.items.length - 1;
  // One item with more than spaces is enough: { 0: "kat", 1: " " } may be checked, and the other
  // items may stay empty.
  const hasAnswer = Object.values(typed).some((text) => text.trim() !== '');

  useEffect(() => {
    // Skipped while nothing is typed, so that a new try does not replace the draft with an empty
    // one. Once there is a result, saving stops.
    if (graded === null && Object.keys(typed).length > 0) save({ typed });
  }, [typed, graded, save]);

  const check = async (letters: Said) => {
    const result = await send({ typed, said: letters });
    // Without a result the stage and the texts stay as they are, and the learner can send again
    // below the error message.
    if (result) setGraded({ result, said: letters });
  };

  if (graded) return <SpellResult block={block} {...graded} onNext={() => onDone(graded.result)} onRetry={onRetry} />;
  if (stage === 'say') {
    return (
      <NextView key={stage} style={styles.stage}>
        <SaySpelling
          prompt={block.sayPrompt}
          heard={said}
          onHeard={setSaid}
          onCheck={(letters) => void check(letters)}
          onBack={() => setStage(last)}
          isSending={isSending}
          message={message}
        />
      </NextView>
    );
  }
  // The key gives each item a view of its own, so focus and play count do not carry over. On the
  // last item the button leads to the speaking if the block has it, and sends the answers if not.
  return (
    <NextView key={stage} isOpening={isFirst && stage === 0} style={styles.stage}>
      <TypeItem
        block={block}
        index={stage}
        value={typed[stage] ?? ''}
        onChange={(text) => setTyped((before) => ({ ...before, [stage]: text }))}
        locked={isSending}
      />
      <ErrorLine message={message} />
      <View style={styles.buttons}>
        {stage < last && <Button label={t('blockSpell.next')} onPress={() => setStage(stage + 1)} />}
        {stage === last && (
          <Button
            label={t(block.canSay ? 'blockSpell.toSay' : 'blockSpell.check')}
            disabled={isSending || !hasAnswer}
            onPress={() => (block.canSay ? setStage('say') : void check(null))}
          />
        )}
        {stage > 0 && (
          <Button
            label={t('blockSpell.back')}
            variant="text"
            disabled={isSending}
            onPress={() => setStage(stage - 1)}
          />
        )}
      </View>
    </NextView>
  );
}

const styles = StyleSheet.create({ stage: { gap: 12 }, buttons: { gap: 4 } });
