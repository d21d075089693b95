/*
 * Asks about one word of the size test, which is played and not written on the screen. The learner
 * first says whether they know it; only then do the meanings appear to choose from. Each way out
 * goes through one function that stops the sound and reports the answer. The word plays by itself
 * after the guide has had its turn, unless the learner has already asked for it.
 */
import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { ownMember } from '@/core/own-member';
import { Pressable } from '@/platform/pressable';
import type { SizeTest } from '@/services/http/vocabulary/vocab.records';
import type { SizeTestAnswer } from '@/services/http/vocabulary/vocab.types';
import { Button, Card, Icon, TapShield, Text } from '@/ui';
import { usePalette } from '@/ui/theme';
import { guideFirst } from '@/voice/guide/guide-voice';
import { usePlayback } from '@/voice/playback/playback';
import { useAskedSound } from '@/voice/playback/use-asked-sound';
import { Choice } from '../../kit/choice';
import { conceptMeaning } from '../../kit/meanings';

type QuestionProps = {
  /**
   * The id of the item goes back with the answer; its choices are keys into the meanings and
   * double as React keys, so they must be unique within the item.
   */
  item: SizeTest['items'][number];
  meanings: SizeTest['meanings'];
  onAnswer: (answer: SizeTestAnswer) => void;
  /** The word could not be played: "I don't know it" would lower the estimate for nothing. */
  onUnheard: () => void;
};

/** One word, by ear alone. Made anew for each word. */
export function Question({ item: { id, text, choices }, meanings, onAnswer, onUnheard }: QuestionProps) {
  const { t } = useTranslation();
  const { colors } = usePalette();
  const playback = usePlayback();
  // Claiming to know the word does not answer yet; it only swaps the two buttons for the choices.
  // From there "actually no" answers as unknown and does not lead back.
  const [isKnown, setKnown] = useState(false);
  // At its own pace, however slowly the learner likes to hear models.
  const sound = useAskedSound(playback, 'word', { text }, { rate: 1, onSilent: onUnheard });
  // A ref, since it is read by a later callback and should not cause a new render.
  const wasAsked = useRef(false);

  // Marks the word as asked before playing it, so a press during the guide keeps the automatic
  // play from starting it a second time.
  function play() {
    wasAsked.current = true;
    void sound.listen();
  }
  // An effect event sees the current values when it runs, and need not be a dependency of the
  // effect that calls it once the guide is done.
  const playFirst = useEffectEvent(() => wasAsked.current || play());
  // Runs once on mount. The guide may finish after this question has gone, and isOpen then keeps
  // the old word from sounding over the next.
  useEffect(() => {
    let isOpen = true;
    void guideFirst('vocabSizeTest').then(() => isOpen && playFirst());
    return () => {
      isOpen = false;
    };
  }, []);

  // Without a choice the word counts as unknown; with one, the choice is sent whether it is right
  // or wrong, as no check is made here. Playback stops before the answer is handed on.
  const answer = (choice?: string) =>
    sound.answer(() => {
      playback.stop();
      onAnswer(choice === undefined ? { id, known: false } : { id, known: true, choice });
    });

  // Follows the playback itself, so the button is highlighted for the automatic play as well as
  // for a press.
  const isPlaying = playback.playing !== null;
  return (
    <>
      <Card style={styles.card}>
        <Text variant="h3" accessibilityRole="header" style={styles.centred}>
          {t('vocabProgress.sizeTest.question')}
        </Text>
        <Pressable
          accessibilityRole="button"
          accessibilityLabel={t('vocabProgress.sizeTest.listen')}
          onPress={play}
          style={[styles.listen, { backgroundColor: isPlaying ? colors.primary : colors.primarySoft }]}
        >
          <Icon name="speaker" size={40} color={isPlaying ? colors.onPrimary : colors.primaryInk} />
        </Pressable>
        <Text variant="caption" tone="muted">
          {t('vocabProgress.sizeTest.listenOnly')}
        </Text>
      </Card>
      {isKnown ? (
        <TapShield style={styles.choices}>
          <Text weight="bold" aria-live="polite">
            {t('vocabProgress.sizeTest.meaning')}
          </Text>
          {choices.map((choice) => (
            <Choice
              key={choice}
              label={conceptMeaning(t, choice, ownMember(meanings, choice))}
              onPress={() => answer(choice)}
            />
          ))}
          <Button variant="text" label={t('vocabProgress.sizeTest.actuallyNo')} onPress={() => answer()} />
        </TapShield>
      ) : (
        <View style={styles.pair}>
          <Button label={t('vocabProgress.sizeTest.know')} onPress={() => setKnown(true)} style={styles.half} />
          <Button
            variant="secondary"
            label={t('vocabProgress.sizeTest.dontKnow')}
            onPress={() => answer()}
            style={styles.half}
          />
        </View>
      )}
    </>
  );
}

/**
 * The listen button is a circle: its radius of 48 is half of its side of 96.
 */
const styles = StyleSheet.create({
  card: { alignItems: 'center', gap: 12 },
  centred: { textAlign: 'center' },
  listen: { width: 96, height: 96, borderRadius: 48, alignItems: 'center', justifyContent: 'center' },
  choices: { gap: 10 },
  pair: { flexDirection: 'row', gap: 10 },
  half: { flex: 1 },
});
