/*
 * Shows who the learner talks to: an avatar, the name, a line that tells what the partner is
 * doing, and a button that asks for ideas. All of it is derived from the conversation handle on
 * each draw, and nothing is kept here. The flags of the handle are first boiled down to one
 * status, which then becomes part of a translated line, unless the fallback voice or the end of
 * the talk calls for another text.
 */
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { Pressable } from '@/platform/pressable';
import { capitalize } from '@/shell/languages/language-names';
import { AvatarMini, LiveView, Text } from '@/ui';
import { radii, touch } from '@/ui/theme';
import type { Partner } from '../dock/dock-lines';
import { ON_DARK } from '../on-dark';
import type { ConversationHandle } from '../turns/use-conversation';

type PartnerRowProps = { conversation: ConversationHandle; partner: Partner; onIdeas: () => void };

/**
 * The order decides where flags overlap: speaking hides all else, and a recording counts as
 * listening even while a turn is being sent.
 */
function statusOf({ speaking, recording, preparing, listen, phase }: ConversationHandle) {
  if (speaking) return 'speaking';
  // While listening is still opening it doesn't count yet, so the status stays at "yourTurn" until
  // the learner can be heard.
  if (recording || preparing || (listen.state !== 'off' && listen.state !== 'opening')) return 'listening';
  return phase === 'sending' || listen.isHandingOver ? 'thinking' : 'yourTurn';
}

export function PartnerRow({ conversation, partner: { name, role }, onIdeas }: PartnerRowProps) {
  const { t, i18n } = useTranslation();
  const { speaking, phase, rescue, session } = conversation;
  // A turn on its way only dims and disables the button. It keeps its place, so the texts beside
  // it don't change their width.
  const isSending = phase === 'sending';

  // The fallback voice is mentioned only while it speaks. After the end the role stands alone, but
  // not before the last line has been spoken.
  function statusLine() {
    if (speaking && conversation.voice === 'fallback') return t('conversation.fallbackVoice');
    if (phase === 'finished' && !speaking) return role;
    const status = t(`conversation.status.${statusOf(conversation)}`);
    // Without a role the status opens the line, so it needs a capital by the rules of the app's
    // language.
    return role ? t('conversation.persona', { role, status }) : capitalize(status, i18n.language);
  }

  return (
    <View style={styles.row}>
      <AvatarMini speaking={speaking} />
      <LiveView style={styles.texts}>
        <Text variant="small" weight="bold" tone="onDark">
          {name}
        </Text>
        <Text variant="micro" tone="onDarkMuted">
          {statusLine()}
        </Text>
      </LiveView>
      {!session?.scaffold && !rescue && phase !== 'finished' && (
        <Pressable
          accessibilityRole="button"
          disabled={isSending}
          onPress={onIdeas}
          style={({ pressed }) => [styles.ideas, { opacity: isSending ? 0.45 : pressed ? 0.85 : 1 }]}
        >
          <Text variant="caption" weight="bold" tone="onDark">
            {t('convHelp.suggestButton')}
          </Text>
        </Pressable>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  // High enough for a status of two lines, so that the transcript doesn't jump with each new one.
  row: { flexDirection: 'row', alignItems: 'center', gap: 10, minHeight: 56 },
  texts: { flex: 1 },
  ideas: {
    minHeight: touch.min,
    justifyContent: 'center',
    paddingHorizontal: 14,
    borderRadius: radii.pill,
    backgroundColor: ON_DARK.fill,
  },
});
