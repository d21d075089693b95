/*
 * Lays out a graded text: the text with its wrong parts marked, the feedback card, and the buttons
 * that lead on. For a rewrite it adds the comparison with the first try and passes that try's
 * score to the feedback card. It keeps no state; what is offered follows from `before` and
 * `onRewrite`, which the parent sets.
 */
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import type { BlockResult } from '@/services/http/path/blocks.records';
import { Button, Card, FeedbackCard, MarkedText, Text } from '@/ui';
import { RewriteCompare } from './rewrite-compare';
import type { FirstTry } from './write-draft';

/** A text as it was sent, with its grading. */
export type GradedTry = { text: string; result: BlockResult };

type GradedTextProps = {
  shown: GradedTry;
  /** The first try, when the shown one is its rewrite. */
  before: FirstTry | null;
  /** Null when no rewrite is offered. */
  onRewrite: (() => void) | null;
  /**
   * Its button is there with or without a rewrite on offer, and takes the secondary look while
   * there is one.
   */
  onContinue: () => void;
};

export function GradedText({ shown: { text, result }, before, onRewrite, onContinue }: GradedTextProps) {
  const { t } = useTranslation();
  // Without feedback the list is empty: nothing is marked and the invitation is left out, but the
  // rewrite button depends on `onRewrite` alone.
  const fixes = result.feedback?.fixes ?? [];
  return (
    <View style={styles.column}>
      <Card role="group" accessibilityLabel={t('blockWrite.yourText')} style={styles.lines}>
        <Text variant="caption" weight="bold" tone="muted">
          {t(before ? 'blockWrite.yourRewrite' : 'blockWrite.yourText')}
        </Text>
        <MarkedText text={text} wrongs={fixes} />
      </Card>
      {before && <RewriteCompare first={before} second={result} />}
      <FeedbackCard result={result} previousScore={before?.score} />
      {onRewrite && (
        <>
          {fixes.length > 0 && (
            <Text variant="bodyS" tone="soft">
              {t('blockWrite.rewriteInvite')}
            </Text>
          )}
          <Button label={t('blockWrite.rewrite')} onPress={onRewrite} />
        </>
      )}
      <Button label={t('blockWrite.continue')} variant={onRewrite ? 'secondary' : 'primary'} onPress={onContinue} />
    </View>
  );
}

const styles = StyleSheet.create({ column: { gap: 12 }, lines: { gap: 6 } });
