/*
 * A text field for a typed answer, with the word limit below it if the question has one. The text
 * belongs to the caller: a change goes out through `onChange` and comes back as `value`, and only
 * the focus is kept here. Going over the limit changes colours but doesn't block typing.
 */
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet, TextInput, View } from 'react-native';
import { fontStack } from '@/platform/text/font-stack';
import type { ExamQuestion } from '@/services/http/exam/exam-questions.records';
import { Text, useRevealFocused } from '@/ui';
import { MAX_FONT_SCALE } from '@/ui/text';
import { fonts, radii, usePalette } from '@/ui/theme';
import type { AnswerProps } from './answer.types';
import { overWordLimit } from './attempt-answers';

export function FreeAnswer({ question, label, value, onChange }: AnswerProps & { question: ExamQuestion }) {
  const { t } = useTranslation();
  const { colors } = usePalette();
  const reveal = useRevealFocused();
  const [isFocused, setFocused] = useState(false);
  // Words are separated by whitespace: at a limit of 2, `the old mill` is over and `well-known
  // fact` isn't. Without a limit this is false.
  const isOver = overWordLimit(question, value);
  // The warning is tested before the focus, so the border keeps its warning colour while the
  // learner is typing.
  const look = {
    color: colors.ink,
    backgroundColor: colors.surface,
    borderColor: isOver ? colors.warn : isFocused ? colors.primary : colors.lineStrong,
  };

  return (
    <View style={styles.answer}>
      <TextInput
        accessibilityLabel={label}
        value={value}
        onChangeText={onChange}
        onFocus={() => {
          // The field's own outline is set to 0 in the styles, so the border colour that follows
          // from this is what shows the focus.
          setFocused(true);
          reveal();
        }}
        onBlur={() => setFocused(false)}
        returnKeyType="done"
        // Spelling counts in the exam, so the keyboard must not help.
        autoCapitalize="none"
        autoComplete="off"
        autoCorrect={false}
        spellCheck={false}
        maxFontSizeMultiplier={MAX_FONT_SCALE}
        style={[styles.field, look]}
      />
      {question.wordLimit !== null && (
        <Text variant="micro" tone={isOver ? 'warn' : 'muted'}>
          {t('exam.question.wordLimit', { count: question.wordLimit })}
        </Text>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  answer: { gap: 4 },
  field: {
    minHeight: 48,
    paddingHorizontal: 14,
    borderWidth: 1.5,
    borderRadius: radii.md,
    outlineWidth: 0,
    fontSize: 15,
    fontFamily: fontStack(fonts.regular),
  },
});
