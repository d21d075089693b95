/*
 * Asks for a short text and either sends it or skips it. The text lives in the lesson's draft, so
 * it outlasts a failed sending, whose message appears above the buttons. Field and buttons are
 * locked while the answer is on its way.
 */
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { countWords } from '@/core/words';
import type { GrammarPoint } from '@/services/http/path/grammar.records';
import { useLossQuestion } from '@/shell/navigation/way-out';
import { Banner, Button, Text, TextField } from '@/ui';
import { typeScale } from '@/ui/text';
import { usePalette } from '@/ui/theme';

/**
 * Counted in characters, while the task's minimum is counted in words.
 */
const MAX_LENGTH = 600;

type WriteStepProps = {
  task: NonNullable<GrammarPoint['write']>;
  text: string;
  onChange: (text: string) => void;
  /** Null sends the block's answer without the writing. */
  onSend: (text: string | null) => void;
  isSending: boolean;
  /** Why the last sending failed. */
  message: string | null;
};

/**
 * Sending needs the minimum number of words: with a minimum of 20, a text of 19 keeps the button
 * disabled. Spaces at both ends are cut off before sending.
 */
export function WriteStep({ task, text, onChange, onSend, isSending, message }: WriteStepProps) {
  const { t } = useTranslation();
  const { colors } = usePalette();
  const askBeforeLoss = useLossQuestion();
  // Null, not an empty text, stands for skipped writing. A blank field is skipped at once, but
  // with anything written the learner is asked first, since the lesson empties the text once the
  // block is graded.
  const skip = () => onSend(null);
  return (
    <>
      <Text variant="lead">{task.prompt}</Text>
      <TextField
        value={text}
        onChangeText={onChange}
        editable={!isSending}
        multiline
        maxLength={MAX_LENGTH}
        accessibilityLabel={t('grammar.writeLabel')}
        placeholder={t('grammar.writePlaceholder')}
        placeholderTextColor={colors.muted}
        style={styles.field}
      />
      <Text variant="caption" tone="muted">
        {t('grammar.minWords', { count: task.minWords })}
      </Text>
      {message !== null && <Banner variant="warn" message={message} />}
      <View style={styles.buttons}>
        <Button
          label={t(isSending ? 'grammar.sending' : 'grammar.send')}
          disabled={isSending || countWords(text) < task.minWords}
          onPress={() => onSend(text.trim())}
        />
        <Button
          label={t('grammar.skipWrite')}
          variant="text"
          disabled={isSending}
          onPress={() => (text.trim() === '' ? skip() : askBeforeLoss(skip, t('grammar.skipWrite')))}
        />
      </View>
    </>
  );
}

const styles = StyleSheet.create({
  field: { minHeight: 110, padding: 14, fontSize: typeScale.body.fontSize, textAlignVertical: 'top' },
  buttons: { gap: 4 },
});
