/*
 * Takes a message on a chosen topic and sends it, keeping the unsent text as a draft. A press on
 * the button starts the request through a holder at module level, and the screen follows the
 * promise: success empties the text and shows a confirmation, failure leaves the text in place and
 * shows a warning. A screen that mounts while an earlier request is still running finds it in the
 * holder and follows it the same way.
 */
import { useEffect, useEffectEvent, useState } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { isRecord } from '@/core/is-record';
import { useAsync } from '@/core/use-async';
import { FEEDBACK_MAX, FEEDBACK_MIN, FEEDBACK_TOPICS, services } from '@/services';
import { failureText } from '@/services/failure-text';
import { createUnderWay } from '@/shell/under-way';
import { useAction } from '@/shell/use-action';
import { useDraft } from '@/shell/use-draft';
import { Banner, Button, RadioRow, Screen, Text, TextField } from '@/ui';
import { usePalette } from '@/ui/theme';
import { useGuide } from '@/voice/guide/use-guide';
import { SettingsHeader } from './settings-header';

const TROUBLES = { network: 'contact.failed', rate_limited: 'contact.rateLimited' } as const;

/**
 * Rebuilds the draft from stored data of unknown shape, field by field, so one bad field doesn't
 * cost the other. A topic that isn't on the list becomes 'question' while a text of 'Hi' beside it
 * is kept. Anything that isn't a record gives 'question' and an empty text.
 */
function restoreMessage(stored: unknown) {
  const { topic, text } = isRecord(stored) ? stored : ({} as Record<string, unknown>);
  return {
    topic: FEEDBACK_TOPICS.find((known) => known === topic) ?? 'question',
    text: typeof text === 'string' ? text : '',
  };
}

/**
 * Kept outside the component, so that a request outlives the screen that started it and the next
 * mount can find it under the MESSAGE key.
 */
const messages = createUnderWay<void>();
const MESSAGE = 'contact';

export function ContactScreen() {
  const { t } = useTranslation();
  useGuide('contact');
  const { colors } = usePalette();
  const replyLine = useReplyLine();
  const { value, change, finish } = useDraft('contact', 'message', restoreMessage);
  const { topic, text } = value;
  const [isSent, setSent] = useState(false);
  const { busy: isSending, failure, run, clearFailure } = useAction();
  // The trimmed text is what is sent, counted and held against the minimum: ten spaces count as 0
  // characters.
  const message = text.trim();
  const trouble = failure && failureText(failure.error, 'sending', TROUBLES);
  const outcome = isSent ? 'contact.sent' : trouble;

  // Ties the busy state and the outcome to a promise, whoever started it. The await has to come
  // first: if it rejects, the draft isn't emptied and the learner can send the same text again.
  const follow = (answer: Promise<void>) =>
    run('contact.send', async () => {
      await answer;
      finish({ text: '' });
      setSent(true);
    });
  const send = () => follow(messages.join(MESSAGE, () => services.feedback.send({ topic, message })));

  // An earlier visit may have left the message on its way. Shown as unsent, it would be sent twice.
  const followEarlier = useEffectEvent(() => {
    const earlier = messages.find(MESSAGE);
    if (earlier) void follow(earlier.answer);
  });
  // Looks once, on mount. The effect event may call follow without being listed as a dependency,
  // so a new render doesn't look again.
  useEffect(() => followEarlier(), []);

  const footer = (
    <>
      {/* Beside the button: whoever has written a message has scrolled the top of the page away. */}
      {outcome && <Banner variant={isSent ? 'ok' : 'warn'} message={t(outcome)} />}
      <Button
        label={t(isSending ? 'contact.sending' : 'contact.send')}
        disabled={isSending || message.length < FEEDBACK_MIN}
        onPress={() => void send()}
      />
    </>
  );
  return (
    <Screen avoidKeyboard spacing={20} footer={footer}>
      <SettingsHeader title={t('contact.title')} sub={replyLine} />
      <View accessibilityRole="radiogroup" accessibilityLabel={t('contact.topicLabel')} style={styles.part}>
        <Text variant="small" weight="semibold">
          {t('contact.topicLabel')}
        </Text>
        {FEEDBACK_TOPICS.map((choice) => (
          <RadioRow
            key={choice}
            label={t(`contact.topic.${choice}`)}
            selected={choice === topic}
            onPress={() => change({ topic: choice })}
          />
        ))}
      </View>
      <View style={styles.part}>
        <Text variant="small" weight="semibold">
          {t('contact.messageLabel')}
        </Text>
        <TextField
          multiline
          value={text}
          maxLength={FEEDBACK_MAX}
          editable={!isSending}
          onChangeText={(next) => {
            // Cut here as well as by maxLength, so the draft can't grow past FEEDBACK_MAX whatever
            // the field hands over.
            change({ text: next.slice(0, FEEDBACK_MAX) });
            // An edit begins a new message, so the confirmation or warning about the last one must
            // go.
            setSent(false);
            clearFailure();
          }}
          accessibilityLabel={t('contact.messageLabel')}
          placeholder={t('contact.placeholder')}
          placeholderTextColor={colors.muted}
          textAlignVertical="top"
          style={styles.input}
        />
        <Text variant="caption" tone="muted">
          {message.length < FEEDBACK_MIN
            ? t('contact.minLength', { count: FEEDBACK_MIN })
            : t('contact.counter', { count: message.length, max: FEEDBACK_MAX })}
        </Text>
      </View>
    </Screen>
  );
}

/** Where the answer will go. An account without an address has one that ends in ".invalid". */
function useReplyLine(): string {
  const { t } = useTranslation();
  const profile = useAsync(() => services.profile.get());
  // Empty while the profile loads and also when loading fails; the general line is shown in both
  // cases.
  const email = profile.status === 'ready' ? profile.data.email : '';
  if (email.endsWith('.invalid')) return t('contact.noEmail');
  return email ? t('contact.replyTo', { email }) : t('contact.sub');
}

const styles = StyleSheet.create({
  part: { gap: 8 },
  input: { minHeight: 160, maxHeight: 220, padding: 14, fontSize: 17 },
});
