/*
 * Shows the clue for a character card: a prompt, an optional reading and note, and a button that
 * plays the answer's sound. The answer itself goes only to the player, so the learner hears it
 * without seeing it.
 */
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { services } from '@/services';
import { Button, Card, Text } from '@/ui';
import { usePlayback } from '@/voice/playback/playback';

type CueProps = {
  prompt: string;
  reading?: string | null;
  /**
   * Null, undefined and an empty string all leave the line out, as with the reading, so callers
   * can pass on whatever they have.
   */
  note?: string | null;
  /** Played, never shown. */
  text: string;
  /**
   * Null becomes undefined on its way to the player. The text is sent along in either case.
   */
  audioUrl?: string | null;
};

/** What is to be written or typed, by its sound and its meaning. */
export function Cue({ prompt, reading, note, text, audioUrl }: CueProps) {
  const { t } = useTranslation();
  // Playback starts only on a press of the button, which can be repeated; nothing plays when the
  // clue appears.
  const { play } = usePlayback();
  return (
    <View style={styles.cue}>
      <Text variant="small" tone="muted">
        {prompt}
      </Text>
      <Card padding={12} style={styles.card}>
        <View style={styles.texts}>
          {reading ? (
            <Text variant="h2" accessibilityRole="header">
              {reading}
            </Text>
          ) : null}
          {note ? (
            <Text variant="small" tone="muted">
              {note}
            </Text>
          ) : null}
        </View>
        <Button
          variant="secondary"
          size="xs"
          label={t('review.chars.listen')}
          onPress={() => void play('sample', () => services.audio.playSample(text, { url: audioUrl ?? undefined }))}
          style={styles.listen}
        />
      </Card>
    </View>
  );
}

const styles = StyleSheet.create({
  cue: { gap: 8 },
  card: { flexDirection: 'row', alignItems: 'center', gap: 10 },
  texts: { flex: 1 },
  listen: { alignSelf: 'center' },
});
