/*
 * Has the learner put the pieces of a sentence in order by tapping tiles. The picked places are
 * the only state, and the line shown, the hidden tiles and the result are derived from them. The
 * last tile completes the card and grades it at once, without a button to check. Until then the
 * latest pick can be undone; afterwards the undo button is gone, so a graded sentence can't be
 * changed.
 */
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { getTarget } from '@/core/target';
import { Button, Card, Text } from '@/ui';
import { Choice } from '../../../kit/choice';
import { Verdict } from '../../../kit/verdict';
import { CardPage, type WordCardProps } from '../../parts/card-page';
import type { OrderExercise } from '../../rules/exercises';

export function OrderCard({ word, exercise, onAnswer, ...frame }: WordCardProps & { exercise: OrderExercise }) {
  const { t } = useTranslation();
  const { sentence, pieces, tiles, joint } = exercise;
  // Holds places in the tiles, in the order they were tapped, rather than words: with the same
  // word on two tiles, a word alone couldn't tell which of them is used up.
  const [picked, setPicked] = useState<readonly number[]>([]);
  const textOf = (places: readonly number[]) => places.map((place) => tiles[place]).join(joint);
  const isComplete = picked.length === tiles.length;
  // Texts are compared, not places, so two tiles with the same word can be swapped without making
  // the answer wrong. While tiles are missing the value says nothing yet, and it is used only once
  // the card is complete.
  const ok = textOf(picked) === pieces.join(joint);

  function pick(place: number) {
    // The grading below needs the sentence with this tile in it, and the state still holds the old
    // one until the next redraw. Of three tiles, the third tap makes the length 3 and reports the
    // answer; the first two report nothing.
    const longer = [...picked, place];
    setPicked(longer);
    if (longer.length === tiles.length) onAnswer(textOf(longer) === pieces.join(joint) ? 'good' : 'again');
  }

  const completeTone = ok ? 'ok' : 'danger';
  return (
    <CardPage
      {...frame}
      prompt={t('review.expr.order.prompt', { text: word.text })}
      isAnswered={isComplete}
      whileOpen={
        picked.length > 0 && (
          <Button variant="text" label={t('review.expr.order.undo')} onPress={() => setPicked(picked.slice(0, -1))} />
        )
      }
    >
      <Card style={styles.line}>
        <Text variant="lead" tone={isComplete ? completeTone : 'ink'} language={getTarget()} aria-live="polite">
          {textOf(picked) || ' '}
        </Text>
      </Card>
      {isComplete ? (
        <Verdict
          ok={ok}
          title={ok ? t('review.expr.right', { text: word.text }) : t('review.expr.order.wrong', { sentence })}
        />
      ) : (
        <View style={styles.tiles}>
          {tiles.map((tile, place) => {
            const isPicked = picked.includes(place);
            return (
              // A tile that was picked leaves a gap: another would slide under the second half of a double tap.
              // biome-ignore lint/suspicious/noArrayIndexKey: a sentence can hold a word twice.
              <View key={place} collapsable={false} aria-hidden={isPicked} style={isPicked && styles.gap}>
                <Choice label={tile} language={getTarget()} disabled={isPicked} onPress={() => pick(place)} />
              </View>
            );
          })}
        </View>
      )}
    </CardPage>
  );
}

const styles = StyleSheet.create({
  line: { minHeight: 84, justifyContent: 'center' },
  tiles: { flexDirection: 'row', flexWrap: 'wrap', gap: 8 },
  gap: { opacity: 0 },
});
