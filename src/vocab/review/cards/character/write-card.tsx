/*
 * Has the learner write a character on a pad from its reading, sound and a word that contains it.
 * The pad reports its state on completion, and the counts of hints and order errors in it decide
 * the result. Until then the tools reach into the pad through its ref to clear it or give a hint;
 * afterwards a banner takes their place. Skipping moves on without reporting an answer.
 */
import { useRef, useState } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import { clamp } from '@/core/numbers';
import { Banner, Button } from '@/ui';
import { type PadState, WritingPad, type WritingPadHandle } from '@/writing';
import { CardPage, type QueueCardProps } from '../../parts/card-page';
import type { WriteItem } from '../../rules/queue';
import { Cue } from './cue';

/** The height of all else on the card. The pad takes every drag, so the buttons below it should need no scrolling. */
const AROUND_PAD = 360;

/** Write a character from memory. Strokes may miss; a hint, or a wrong order where that matters, fails the card. */
export function CharWriteCard({ card, onAnswer, ...frame }: QueueCardProps<WriteItem>) {
  const { t } = useTranslation();
  // The pad is a square fitted to the window. At 390 by 800 the sides allow 342 and the height
  // 440, so it is 342; at 320 by 560 the height leaves 200, which is raised to 220, and a large
  // tablet stops at 420.
  const { width, height } = useWindowDimensions();
  const pad = useRef<WritingPadHandle>(null);
  const [result, setResult] = useState<boolean | null>(null);
  const { tolerance, char } = card.write;
  // Order counts only if the tolerance is strict and the character has its order checked. If
  // either is missing, order errors don't fail the card.
  const strictOrder = tolerance.order === 'strict' && char.orderChecked;
  // Each place where the character stands in the word is blanked, otherwise the note would show
  // the answer. Without a word the value is falsy, and the clue leaves the note out.
  const inWord =
    char.word &&
    t('review.chars.inWord', { word: char.word.text.replaceAll(char.c, '＿'), meaning: char.word.meaning ?? '' });

  function complete({ hints, orderErrors }: PadState) {
    // With no hints and two order errors the card passes if order isn't strict and fails if it is.
    // One hint fails it in both cases. Missed strokes aren't looked at here.
    const correct = hints === 0 && !(strictOrder && orderErrors > 0);
    // Only null gives way to a new result, so a later completion can't turn a failed card into a
    // passed one on the screen.
    setResult((first) => first ?? correct);
    onAnswer(correct);
  }

  return (
    <CardPage
      {...frame}
      isAnswered={result !== null}
      nextLabel={t('review.chars.next')}
      whileOpen={<Button variant="text" label={t('review.chars.skip')} onPress={frame.onNext} />}
    >
      <Cue
        prompt={t('review.chars.writePrompt')}
        reading={char.readings[0]}
        note={inWord}
        text={char.c}
        audioUrl={char.audioUrl}
      />
      <View style={styles.pad}>
        <WritingPad
          ref={pad}
          strokes={char.strokes}
          medians={char.medians}
          tolerance={tolerance}
          size={clamp(Math.min(width - 48, height - AROUND_PAD), 220, 420)}
          strictOrder={strictOrder}
          onComplete={complete}
          accessibilityLabel={t('review.chars.padLabel')}
        />
      </View>
      {result === null ? (
        <View style={styles.tools}>
          <Button variant="secondary" size="xs" label={t('review.chars.clear')} onPress={() => pad.current?.clear()} />
          <Button
            variant="secondary"
            size="xs"
            label={t('review.chars.peek')}
            onPress={() => pad.current?.hint()}
            style={styles.peek}
          />
        </View>
      ) : (
        <Banner variant={result ? 'ok' : 'warn'} message={t(result ? 'review.chars.good' : 'review.chars.again')} />
      )}
    </CardPage>
  );
}

const styles = StyleSheet.create({
  pad: { alignItems: 'center' },
  tools: { flexDirection: 'row', gap: 10 },
  peek: { flex: 1 },
});
