/*
 * Shows a rescue in two blocks: the detected language with the learner's words, then a card with
 * the suggested sentence and its explanation. Both buttons on the card play that same sentence
 * through onPlay and differ only in the rate. The upper block reports its height whenever it is
 * laid out, so a parent can bring the card into view.
 */
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { getTarget } from '@/core/target';
import { Bubble, Button, Card, LiveView, Pill, Text } from '@/ui';
import { languageName } from '../names';
import type { Rescue } from '../turns/conversation-state';
import type { ConversationHandle } from '../turns/use-conversation';

/**
 * The rate for the slower button, three quarters of the 1 that the plain sample is played at.
 */
export const SLOWER = 0.75;

type RescueCardProps = {
  rescue: Rescue;
  onPlay: ConversationHandle['replay'];
  /** Tells how far down the sentence to say begins. */
  onSuggestionTop?: (top: number) => void;
};

/** What the learner said in their own language, and how to say it in the one they learn. Needs a dark ground. */
export function RescueCard({ rescue, onPlay, onSuggestionTop }: RescueCardProps) {
  // An empty heardText leaves out the bubble, while the language pill above it stays.
  const { detectedLanguage, heardText, suggestion } = rescue;
  const { t } = useTranslation();
  // The text goes along with the audioUrl, so both buttons hand over the same sample and only the
  // rate changes.
  const play = (rate: number) => onPlay(suggestion.text, rate, suggestion.audioUrl);
  return (
    <View style={styles.rescue}>
      <View style={styles.rescue} onLayout={({ nativeEvent }) => onSuggestionTop?.(nativeEvent.layout.height)}>
        <View style={styles.detected}>
          <Pill tone="warn" label={t('conversation.detected', { language: languageName(t, detectedLanguage) })} />
        </View>
        {heardText ? (
          <Bubble kind="user" language={detectedLanguage}>
            {heardText}
          </Bubble>
        ) : null}
      </View>
      <Card style={styles.card}>
        <LiveView style={styles.texts}>
          <Text variant="overline" tone="primary">
            {t('conversation.youCanSay')}
          </Text>
          <Text variant="h3" language={getTarget()}>
            {suggestion.text}
          </Text>
          <Text variant="small" tone="muted">
            {suggestion.explanation}
          </Text>
        </LiveView>
        <View style={styles.buttons}>
          <Button
            size="xs"
            icon="speaker"
            label={t('conversation.listenSample')}
            style={styles.button}
            onPress={() => play(1)}
          />
          <Button
            size="xs"
            variant="secondary"
            label={t('conversation.slower')}
            style={styles.button}
            onPress={() => play(SLOWER)}
          />
        </View>
      </Card>
    </View>
  );
}

/**
 * The buttons grow to share a row, and wrap onto two when their labels don't fit side by side.
 */
const styles = StyleSheet.create({
  rescue: { gap: 8 },
  detected: { alignSelf: 'flex-end' },
  card: { gap: 12 },
  texts: { gap: 4 },
  buttons: { flexDirection: 'row', flexWrap: 'wrap', gap: 8 },
  button: { flexGrow: 1 },
});
