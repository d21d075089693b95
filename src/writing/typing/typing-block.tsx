/*
 * Puts the typing exercise on the screen: one item at a time, then the grade. The hook owns
 * position, answers and sending, while this component chooses what to draw from them. The prompt
 * and the pane share one mode, and each change in the pane goes back through patch. Once a result
 * exists it replaces the item view, until a redo clears it.
 */
import { Fragment } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { type BlockKindProps, blockErrorText, EndInView, NextView } from '@/block-kit';
import { Banner, Button, ErrorLine, TapShield, Text } from '@/ui';
import { LevelChips } from '../level-chips';
import { useNumeral } from '../use-numeral';
import { isAnswered } from './answers';
import { levelName, levelOf, modeOf } from './modes';
import { ItemPane } from './panes/item-pane';
import { PromptCard } from './prompt-card';
import { TypingResult } from './typing-result';
import { useTyping } from './use-typing';
import { wrongPlaces } from './verdicts';

/** The learner types words one at a time, each in the way of its level. All are graded together at the end. */
export function TypingBlock({ block, submit, onDone, isSingleTry }: BlockKindProps<'typing'>) {
  const { t } = useTranslation();
  const numeral = useNumeral();
  // Called before the early returns below, as hooks must run in the same order on each render.
  // State therefore also lives on while the result is displayed.
  const { answers, position, isLast, result, isSending, failure, patch, next, skip, back, redo } = useTyping(
    block,
    submit,
  );
  const { items, method } = block;
  const item = items[position];
  const value = answers[position];

  if (result) {
    // An empty list means no redo: onRetry is then undefined and the result view draws no button
    // for it.
    const wrong = isSingleTry ? [] : wrongPlaces(block, result);
    return (
      <TypingResult
        block={block}
        result={result}
        onNext={() => onDone(result)}
        onRetry={wrong.length > 0 ? () => redo(wrong) : undefined}
      />
    );
  }
  // A block without items has nothing at position 0, so nothing is drawn.
  if (!item || !value) return null;
  const mode = modeOf(method, item);
  // Handed down so that the pane can place the button within its own layout. It stays disabled
  // until the mode's answer is complete, which leaves Skip as the way past an item, and while
  // sending, so the answers aren't submitted twice.
  const primary = {
    label: t(isLast ? 'typing.check' : 'typing.next'),
    disabled: isSending || !isAnswered(value, item, mode),
    onPress: next,
  };
  // The levels pass through a Set, so items of levels 2, 1, 2 give the chips 1 and 2. The
  // Fragment's key is the position: each item mounts its prompt and pane anew, and panes such as
  // TilesPane rely on that to read their starting state.
  return (
    <View style={styles.item}>
      <View style={styles.header}>
        <LevelChips
          levels={[...new Set(items.map(levelOf))].sort()}
          current={levelOf(item)}
          nameOf={(level) => levelName(t, method, level)}
        />
        <Text variant="overline" tone="muted">
          {t('typing.itemOf', { n: numeral(position + 1), total: numeral(items.length) })}
        </Text>
      </View>
      {!method && <Banner message={t('typing.noMethod')} />}
      <Fragment key={position}>
        {/* The page scrolls to this, for the first item too: a small phone needs all its room for the keyboard. */}
        <NextView style={styles.item}>
          <PromptCard item={item} mode={mode} />
          <ItemPane block={block} item={item} mode={mode} value={value} onChange={patch} primary={primary} />
        </NextView>
        <EndInView>
          <ErrorLine message={failure && blockErrorText(t, failure.error)} />
          <TapShield style={styles.moves}>
            {position > 0 && <Button label={t('typing.back')} variant="text" disabled={isSending} onPress={back} />}
            <Button label={t('typing.skip')} variant="text" disabled={isSending} onPress={skip} />
          </TapShield>
        </EndInView>
      </Fragment>
    </View>
  );
}

const styles = StyleSheet.create({
  item: { gap: 10 },
  header: { gap: 6 },
  moves: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'space-around' },
});
