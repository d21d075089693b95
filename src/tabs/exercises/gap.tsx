/*
 * A text field for a typed answer, which the caller holds; a grade locks it. Capitalisation and
 * correction are off, so the keyboard does not alter what the learner typed.
 */
import { useTranslation } from 'react-i18next';
import { StyleSheet } from 'react-native';
import { TextField } from '@/ui';
import { usePalette } from '@/ui/theme';
import type { AnswerProps } from './answer-props';

/**
 * `label` is only read out by screen readers, not shown.
 */
export function Gap({ label, value, onChange, graded }: AnswerProps & { label: string }) {
  const { t } = useTranslation();
  const { colors } = usePalette();
  return (
    <TextField
      value={value}
      onChangeText={onChange}
      editable={!graded}
      accessibilityLabel={label}
      placeholder={t('practiceGen.typeHere')}
      placeholderTextColor={colors.muted}
      autoCapitalize="none"
      autoCorrect={false}
      style={styles.field}
    />
  );
}

const styles = StyleSheet.create({ field: { minHeight: 48, paddingHorizontal: 14, fontSize: 17 } });
