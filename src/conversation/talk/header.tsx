/*
 * Draws the top row of a conversation: a close button, the title over its subtitle, the clock and
 * the switch for captions. The component keeps no state of its own: what it shows comes in as
 * props, and each press goes out through a callback. The subtitle is an exception only in how it
 * is made: a pure function reads it off the conversation handle, so that a caller can work out the
 * string first and hand it in.
 */
import type { TFunction } from 'i18next';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { formatClock } from '@/core/formatters';
import { Pressable } from '@/platform/pressable';
import { IconButton, Text } from '@/ui';
import { radii, touch } from '@/ui/theme';
import { floorName } from '../names';
import { ON_DARK } from '../on-dark';
import type { ConversationHandle } from '../turns/use-conversation';

type ConversationHeaderProps = {
  title: string;
  subtitle: string;
  elapsed: number;
  /**
   * Independent of the lock: a locked switch still shows whether captions are on, but takes no
   * press.
   */
  hasCaptions: boolean;
  areCaptionsLocked: boolean;
  /**
   * Gets no new value, so whoever owns `hasCaptions` has to work out the next one.
   */
  onCaptions: () => void;
  onClose: () => void;
};

export function ConversationHeader(props: ConversationHeaderProps) {
  const { title, subtitle, elapsed, hasCaptions, areCaptionsLocked } = props;
  const { t } = useTranslation();
  return (
    <View style={styles.row}>
      <IconButton
        icon="close"
        label={t('conversation.end')}
        color={ON_DARK.text}
        style={styles.close}
        onPress={props.onClose}
      />
      <View style={styles.titles}>
        <Text variant="bodyS" weight="bold" tone="onDark" accessibilityRole="header">
          {title}
        </Text>
        {subtitle ? (
          <Text variant="micro" tone="onDarkMuted">
            {subtitle}
          </Text>
        ) : null}
      </View>
      <Text variant="caption" weight="semibold" tone="onDarkMuted" style={styles.clock}>
        {formatClock(elapsed)}
      </Text>
      <Pressable
        accessibilityRole="switch"
        accessibilityLabel={t('conversation.captions')}
        accessibilityState={{ checked: hasCaptions, disabled: areCaptionsLocked }}
        disabled={areCaptionsLocked}
        onPress={props.onCaptions}
        style={styles.switch}
      >
        <View aria-hidden style={[styles.disc, hasCaptions && styles.filled]}>
          <Text variant="micro" weight="bold" style={{ color: hasCaptions ? ON_DARK.ground : ON_DARK.text }}>
            {t('conversation.captionsShort')}
          </Text>
        </View>
      </Pressable>
    </View>
  );
}

/** What kind of conversation this is, and how far it has come. */
export function subtitleOf(t: TFunction, { session, turns, phase }: ConversationHandle): string {
  // Without a session the string is empty, and the header then draws no line for it.
  if (!session) return '';
  const { customScenario, mode, floor } = session;

  // The first match wins, so an interview is named as such whatever its mode, and only what is
  // neither an interview nor free talk shows its floor.
  function kind() {
    if (customScenario?.kind === 'interview') return t('interview.title');
    if (mode === 'free') return t('scenarios.modes.free');
    return t('conversation.levelFloor', { floor, name: floorName(t, floor) });
  }

  // With no counts to show, or none that matter any more, the kind stands alone.
  if (!turns || phase === 'finished') return kind();
  // `done` counts the turns behind the learner, so the current one is one more. With a max of 3
  // and a limit of 5, 0 done reads as turn 1 of 3 and 2 done as turn 3 of 3. From 3 done on, the
  // turns left up to the limit are told instead: 2, then 1, and not below 0.
  const progress =
    turns.done < turns.max
      ? t('conversation.turnCount', { current: turns.done + 1, max: turns.max })
      : t('conversation.extraLeft', { count: Math.max(0, turns.limit - turns.done) });
  // Where the line breaks, the count moves down as a whole.
  return `${kind()} · ${progress.replaceAll(' ', '\u00a0')}`;
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  close: { marginStart: -10 },
  titles: { flex: 1 },
  // The font's digits differ in width, and the subtitle would break anew with each second.
  clock: { minWidth: 34, textAlign: 'right', fontVariant: ['tabular-nums'] },
  switch: { width: touch.min, height: touch.min, marginEnd: -4, padding: 4, borderRadius: radii.pill },
  disc: {
    flex: 1,
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 1.5,
    borderColor: ON_DARK.line,
    borderRadius: radii.pill,
  },
  filled: { backgroundColor: ON_DARK.text, borderColor: ON_DARK.text },
});
