/*
 * Shows how a try went: the overall outcome, a card for each typed item, and the letters spelled
 * aloud, if any. The verdicts lead, and their numeric keys point back to the items of the block. A
 * card marks the wrong letters in the right answer and, for a wrong item, explains what was typed.
 */
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { NextView, ResultBox } from '@/block-kit';
import { formatInteger } from '@/core/formatters';
import { wrongPositions } from '@/core/spelling-diff';
import { getTarget } from '@/core/target';
import type { BlockResult, PathBlockOf } from '@/services/http/path/blocks.records';
import type { ResultItem } from '@/services/http/path/path-shared.records';
import { Button, Card, Icon, Text } from '@/ui';
import { usePalette } from '@/ui/theme';
import { HeardLetters } from './heard-letters';
import { LetterRow } from './letter-boxes';
import { type SpellItem, swapNotes } from './spelling';

type SpellResultProps = {
  block: PathBlockOf<'spell'>;
  result: BlockResult;
  /**
   * The letters sent with this try. They are shown as heard, without marks, since the word meant
   * is not passed along.
   */
  said: readonly string[] | null;
  onNext: () => void;
  onRetry?: () => void;
};

export function SpellResult({ block, result, said, onNext, onRetry }: SpellResultProps) {
  const { t, i18n } = useTranslation();
  // Keys made of digits belong to typed items. Others, such as "said", would find no item and
  // would distort the count of right answers.
  const typed = result.items.filter(({ key }) => /^\d+$/.test(key));
  const right = formatInteger(typed.filter(({ correct }) => correct).length, i18n.language);
  const total = formatInteger(typed.length, i18n.language);
  return (
    <NextView style={styles.result}>
      <ResultBox
        result={result}
        hasSecondTry={Boolean(onRetry)}
        title={t('blockSpell.resultTitle', { right, total })}
      />
      {typed.map((verdict) => {
        // The key is the index of the item as text: "1" becomes 1 and finds the second item. If
        // there is no such item, no card is drawn.
        const item = block.items[Number(verdict.key)];
        return item && <ItemCard key={verdict.key} item={item} verdict={verdict} />;
      })}
      {said && <HeardLetters title={t('blockSpell.youSpelled')} letters={said} />}
      <View style={styles.buttons}>
        <Button label={t('blockSpell.continue')} onPress={onNext} />
        {onRetry && <Button label={t('blockSpell.retry')} variant="text" onPress={onRetry} />}
      </View>
    </NextView>
  );
}

function ItemCard({ item, verdict }: { item: SpellItem; verdict: ResultItem }) {
  const { t } = useTranslation();
  const { colors } = usePalette();
  // An item left empty has no given text, and its card says so in place of quoting it.
  const { correct, given } = verdict;
  // As it is compared, so that the marks fall on the letters that they mean.
  const answer = (verdict.answer ?? '').normalize('NFC').trim().replace(/\s+/g, ' ');
  // The answer is spread by code point, and the places from wrongPositions mark its letters, so
  // both must use the same cleaned answer. For a correct item the set stays empty, so no letter is
  // marked. The notes on mixed-up letters appear under wrong items alone.
  return (
    <Card padding={14} style={styles.card}>
      <View style={styles.heading}>
        <Icon name={correct ? 'check' : 'close'} size={18} color={correct ? colors.ok : colors.danger} />
        <Text variant="bodyS" weight="bold" style={styles.title}>
          {t(`blockSpell.kind.${item.kind}`)} · {t(correct ? 'blockSpell.right' : 'blockSpell.wrong')}
        </Text>
      </View>
      <LetterRow
        letters={[...answer]}
        bad={new Set(correct ? [] : wrongPositions(given, answer))}
        label={t('blockSpell.answerLabel', { answer })}
      />
      {!correct && (
        <>
          <Text variant="small" tone="soft">
            {given ? t('blockSpell.youTyped', { given }) : t('blockSpell.left')}
          </Text>
          {swapNotes(verdict).map(({ kind, ...letters }, place) => (
            // biome-ignore lint/suspicious/noArrayIndexKey: the same two letters may be mixed up twice.
            <Text key={place} variant="small">
              {t(`blockSpell.${kind}`, letters)}
            </Text>
          ))}
        </>
      )}
      <Text variant="micro" tone="muted" language={getTarget()}>
        {item.line}
      </Text>
    </Card>
  );
}

const styles = StyleSheet.create({
  result: { gap: 12 },
  card: { gap: 8 },
  heading: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  title: { flex: 1 },
  buttons: { gap: 4 },
});
