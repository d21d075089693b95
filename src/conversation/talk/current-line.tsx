/*
 * Shows one line of the partner in a dark card, with words that can be tapped and a row beneath
 * that plays it again. It keeps no state: the marked word comes in through `activeWord`, and taps
 * go out through `onWord` and `onPlay`.
 */
import { useTranslation } from 'react-i18next';
import { StyleSheet } from 'react-native';
import { Pressable } from '@/platform/pressable';
import type { ConversationLine } from '@/services/http/conversation/conversation.records';
import { Card, Icon, Text } from '@/ui';
import { spoken } from '@/ui/spoken';
import { touch } from '@/ui/theme';
import { SLOWER } from '../dock/rescue-card';
import { TappableLine } from '../help/tappable-line';
import { ON_DARK } from '../on-dark';
import type { ConversationHandle } from '../turns/use-conversation';

type CurrentLineProps = {
  line: ConversationLine;
  activeWord: string | null;
  /** The line is shown though the learner has switched captions off. */
  isForced: boolean;
  /**
   * Receives the line's id along with the word, so the caller can tell which line it was tapped
   * in.
   */
  onWord: (word: string, lineId: string) => void;
  /**
   * Takes its type from the conversation handle, so a change to `replay` shows up here as a type
   * error.
   */
  onPlay: ConversationHandle['replay'];
};

/** What the partner said last: to hear again, and to look its words up. */
export function CurrentLine({ line, activeWord, isForced, onWord, onPlay }: CurrentLineProps) {
  // Replaying uses `SLOWER`, since whoever asks for a line again probably missed something. The
  // row's label for screen readers includes the line itself, so the button makes sense without the
  // text above. The locked-captions note appears only when forced, as the learner would otherwise
  // wonder why switching them off has no effect.
  const { t } = useTranslation();
  return (
    <Card tone="dark" style={styles.card}>
      <TappableLine text={line.text} active={activeWord} onWord={(word) => onWord(word, line.id)} />
      <Pressable
        accessibilityRole="button"
        accessibilityLabel={spoken(line.text, t('conversation.tapToReplay'))}
        accessibilityHint={t('convHelp.lookupHint')}
        onPress={() => onPlay(line.text, SLOWER, line.audioUrl)}
        style={({ pressed }) => [styles.replay, pressed && styles.pressed]}
      >
        <Icon name="speaker" size={18} color={ON_DARK.accent} />
        <Text variant="caption" tone="onDarkMuted" style={styles.hint}>
          {`${t('conversation.tapToReplay')} · ${t('convHelp.lookupHint')}`}
        </Text>
      </Pressable>
      {isForced && (
        <Text variant="caption" tone="onDarkSoft" style={styles.note}>
          {t('voiceMissing.captionsLocked')}
        </Text>
      )}
    </Card>
  );
}

/**
 * `minHeight` keeps the replay row large enough to tap, although its caption is small.
 */
const styles = StyleSheet.create({
  card: { gap: 4, paddingBottom: 6, borderBottomStartRadius: 4 },
  replay: { flexDirection: 'row', alignItems: 'center', gap: 8, minHeight: touch.min },
  pressed: { opacity: 0.7 },
  hint: { flex: 1 },
  note: { paddingBottom: 10 },
});
