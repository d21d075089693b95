/*
 * Shows how a finished vocabulary block went: the graded result, the block's collocations, and a
 * button that hands that same result on through onDone. The retry button appears only where the
 * caller passes onRetry.
 */
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { type BlockKindProps, NextView, ResultBox } from '@/block-kit';
import type { BlockResult } from '@/services/http/path/blocks.records';
import { Button } from '@/ui';
import { Collocations } from './collocations';

type BlockSummaryProps = Pick<BlockKindProps<'vocab'>, 'block' | 'onDone' | 'isSingleTry'> & {
  result: BlockResult;
  onRetry?: () => void;
};

export function BlockSummary({ block, result, onDone, isSingleTry, onRetry }: BlockSummaryProps) {
  const { t } = useTranslation();
  // Items keyed "colloc:…" grade phrases, so they stay out of both numbers. With w0 right, w1
  // wrong and colloc:0 right, the title gets 1 of 2 and not 2 of 3.
  const words = result.items.filter(({ key }) => !String(key).startsWith('colloc:'));
  const right = words.filter(({ correct }) => correct).length;
  return (
    <NextView style={styles.view}>
      <ResultBox
        result={result}
        hasSecondTry={!isSingleTry}
        title={t('blocks.vocab.summary', { right, count: words.length })}
      />
      <Collocations items={block.collocations} />
      <View style={styles.buttons}>
        <Button label={t('blocks.next')} onPress={() => onDone(result)} />
        {onRetry && <Button label={t('blocks.retry')} variant="text" onPress={onRetry} />}
      </View>
    </NextView>
  );
}

const styles = StyleSheet.create({ view: { gap: 14 }, buttons: { gap: 4 } });
