/*
 * Hands the entries of a finished attempt to the gateway and then shows the grade. Sending starts
 * on mount; until a result arrives, the learner sees a waiting text or the error with a button to
 * try again. The result lives in this component's state, so a new attempt needs a fresh mount,
 * which HandwriteBlock brings about with its `key`.
 */
import { useEffect, useEffectEvent, useState } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet } from 'react-native';
import { type BlockKindProps, blockErrorText, NextView, useSubmit } from '@/block-kit';
import type { BlockResult, HandwriteChar } from '@/services/http/path/blocks.records';
import { Button, ErrorLine, Text } from '@/ui';
import { HandwriteResult } from './handwrite-result';
import type { LevelEntry } from './plan';

type HandInProps = Pick<BlockKindProps<'handwrite'>, 'submit' | 'onDone'> & {
  chars: readonly HandwriteChar[];
  entries: readonly LevelEntry[];
  /**
   * Left out when the block allows a single try; the result then offers no new start.
   */
  onRestart?: () => void;
};

/** Sends an attempt as soon as it is shown, and again only when the learner asks. */
export function HandIn({ chars, entries, submit, onDone, onRestart }: HandInProps) {
  const { t } = useTranslation();
  const { send, failure } = useSubmit(submit);
  const [result, setResult] = useState<BlockResult | null>(null);

  async function save() {
    // A failed send gives nothing here and shows up in `failure` instead, so the entries stay in
    // the props and can be sent again unchanged.
    const graded = await send({ chars: entries });
    if (graded) setResult(graded);
  }
  // The effect event lets the effect below keep an empty dependency list: a render with new props
  // must not send the attempt a second time.
  const saveAtOnce = useEffectEvent(save);
  useEffect(() => void saveAtOnce(), []);

  if (result) {
    return (
      <HandwriteResult
        chars={chars}
        entries={entries}
        result={result}
        onNext={() => onDone(result)}
        onRestart={onRestart}
      />
    );
  }
  return (
    <NextView style={styles.saving}>
      <Text aria-live="polite" variant="lead">
        {t(failure ? 'handwrite.sendFailed' : 'handwrite.sending')}
      </Text>
      {failure && (
        <>
          <ErrorLine message={blockErrorText(t, failure.error)} />
          <Button label={t('handwrite.sendAgain')} onPress={() => void save()} />
        </>
      )}
    </NextView>
  );
}

const styles = StyleSheet.create({ saving: { gap: 12, paddingVertical: 12 } });
