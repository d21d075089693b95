/*
 * Sums up a graded block: the overall result, one row for each verdict that belongs to an item,
 * and the ways on. Rows are filtered first, and both the count and the list are built from them.
 */
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { NextView, ResultBox } from '@/block-kit';
import type { BlockResult } from '@/services/http/path/blocks.records';
import { Button } from '@/ui';
import { useNumeral } from '../use-numeral';
import type { TypingRecord } from './modes';
import { ResultRow } from './result-row';
import { rowsOf } from './verdicts';

/**
 * Leaving out onRetry hides the redo button and tells the result box that there is no second try.
 */
type TypingResultProps = { block: TypingRecord; result: BlockResult; onNext: () => void; onRetry?: () => void };

export function TypingResult({ block, result, onNext, onRetry }: TypingResultProps) {
  const { t } = useTranslation();
  const numeral = useNumeral();
  const rows = rowsOf(result);
  const right = numeral(rows.filter(({ correct }) => correct).length);
  return (
    <NextView style={styles.result}>
      <ResultBox
        result={result}
        hasSecondTry={Boolean(onRetry)}
        title={t('typing.result.title', { right, total: numeral(rows.length) })}
      />
      {rows.map((row) => {
        // The key is the item's place, so '1' finds the second item. A place beyond the block
        // finds none and draws no row, though the title has counted it.
        const item = block.items[Number(row.key)];
        return item && <ResultRow key={row.key} block={block} item={item} row={row} />;
      })}
      <View style={styles.buttons}>
        <Button label={t('typing.result.continue')} onPress={onNext} />
        {onRetry && <Button label={t('typing.result.retry')} variant="text" onPress={onRetry} />}
      </View>
    </NextView>
  );
}

const styles = StyleSheet.create({ result: { gap: 12 }, buttons: { gap: 4 } });
