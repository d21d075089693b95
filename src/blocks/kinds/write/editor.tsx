/*
 * Shows the writing task and the box for its text: the prompt, the length asked for, the fixes of
 * a first try and a live word count. The typed text lives in this component's state; each change
 * goes to `onChange` as it is, while the button hands the trimmed text to `onSend`. Sending and
 * failing are the parent's affair and come back as `isSending` and `failure`. After a failure the
 * text stays in place, and `NotGraded` words the reason with the help of the count noted at the
 * press.
 */
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { countWords } from '@/core/words';
import { ServiceError } from '@/services/errors';
import { failureText } from '@/services/failure-text';
import type { PathBlockOf } from '@/services/http/path/blocks.records';
import { Banner, Button, Card, Text, TextField } from '@/ui';
import { typeScale } from '@/ui/text';
import { usePalette } from '@/ui/theme';
import type { FirstTry } from './write-draft';

type EditorProps = {
  block: PathBlockOf<'write'>;
  /**
   * Read once, when the editor mounts. A new value changes nothing in an editor that is already
   * there, so the parent has to mount it again to replace the text.
   */
  start: string;
  /** What the first try got wrong, while it is rewritten; else null. */
  fixes: FirstTry['fixes'] | null;
  isSending: boolean;
  /**
   * The error sits in an object, so that null means no failure whatever value was thrown.
   */
  failure: { error: unknown } | null;
  onChange: (text: string) => void;
  onSend: (text: string) => void;
};

export function Editor({ block, start, fixes, isSending, failure, onChange, onSend }: EditorProps) {
  const { t } = useTranslation();
  const { colors } = usePalette();
  const [text, setText] = useState(start);
  // Words in the text that was sent last. `count` can't stand in for it, as it moves on when the
  // learner types after a failure.
  const [sentCount, setSentCount] = useState(0);
  // The two limits work differently: with 3 to 5 words asked for, 2 words disable the button,
  // while 6 just bring a warning and can be sent.
  const { minWords: min, maxWords: max } = block;
  const count = countWords(text);

  return (
    <View style={styles.column}>
      {block.layer?.note ? <Banner message={block.layer.note} /> : null}
      <Card style={styles.lines}>
        <Text>{block.prompt}</Text>
        <Text variant="small" tone="muted">
          {t('blockWrite.length', { min, max })}
        </Text>
      </Card>
      {fixes && fixes.length > 0 && <FixList fixes={fixes} />}
      <TextField
        multiline
        value={text}
        onChangeText={(typed) => {
          setText(typed);
          onChange(typed);
        }}
        editable={!isSending}
        autoCorrect={false}
        spellCheck={false}
        autoComplete="off"
        accessibilityLabel={t('blockWrite.editor')}
        placeholder={t('blockWrite.placeholder')}
        placeholderTextColor={colors.muted}
        style={styles.field}
      />
      <Text aria-live="polite" variant="small" tone={count > max ? 'warn' : 'muted'}>
        {count > max ? t('blockWrite.tooMany', { count, max }) : t('blockWrite.words', { count, min })}
      </Text>
      {failure && <NotGraded error={failure.error} sentCount={sentCount} />}
      <Button
        label={t(isSending ? 'blockWrite.grading' : fixes ? 'blockWrite.submitRewrite' : 'blockWrite.submit')}
        disabled={isSending || count < min}
        onPress={() => {
          setSentCount(count);
          onSend(text.trim());
        }}
      />
    </View>
  );
}

/** `sentCount` is the length of the text in words, as the learner saw it. */
function NotGraded({ error, sentCount }: { error: unknown; sentCount: number }) {
  const { t } = useTranslation();
  // A missing or zero `min_words`, or an error of another type, gives 1, so that the message has a
  // number to fill in.
  const min = Number((error instanceof ServiceError && error.params.min_words) || 1);
  // Where words aren't set apart by spaces, the gateway counts them differently.
  const tooShort = sentCount >= min ? 'blockWrite.needsMore' : 'blockWrite.tooShort';
  // For a minimum of 40, 4 sent words choose `tooShort`. For a minimum of 3 the same 4 choose
  // `needsMore`, since asking for at least 3 would contradict the count on screen.
  const text = failureText(error, 'grading', { too_short: tooShort, server_error: 'blockWrite.failed' });
  return <Banner variant="warn" message={t(text, { min })} />;
}

function FixList({ fixes }: Pick<FirstTry, 'fixes'>) {
  const { t } = useTranslation();
  // The number, as in "1. goes → go", also keeps the lines apart as keys when two fixes are alike.
  const lines = fixes.map(({ wrong, right }, index) => t('blockWrite.fixLine', { n: index + 1, wrong, right }));
  return (
    <Card tone="soft" style={styles.lines}>
      <Text variant="caption" weight="bold" tone="muted">
        {t('blockWrite.fixesTitle', { count: fixes.length })}
      </Text>
      {lines.map((line) => (
        <Text key={line} variant="bodyS">
          {line}
        </Text>
      ))}
    </Card>
  );
}

const { fontSize, lineHeight } = typeScale.body;
const styles = StyleSheet.create({
  column: { gap: 12 },
  lines: { gap: 6 },
  field: { minHeight: 168, padding: 12, fontSize, lineHeight, textAlignVertical: 'top' },
});
