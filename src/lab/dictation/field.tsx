/*
 * Draws the labelled input for a dictated sentence on top of the shared text field, with an error
 * line for a check made too early. It passes no value down, so the parent learns the text through
 * `onChange` and can empty the field only by mounting a new one.
 */
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { ErrorLine, Text } from '@/ui';
import { TextField } from '@/ui/forms/text-field';
import { typeScale } from '@/ui/text';

const LINES = 3;
/**
 * Counted twice in `minHeight`, so that three full lines fit between the paddings.
 */
const PADDING = 12;

type DictationFieldProps = {
  editable: boolean;
  /** The learner wanted to check before typing anything. */
  isEmpty: boolean;
  onChange: (text: string) => void;
};

/** The field keeps its text itself: a keystroke redraws nothing else. */
export function DictationField({ editable, isEmpty, onChange }: DictationFieldProps) {
  const { t } = useTranslation();
  // The view around the error line is there with or without a message.
  return (
    <View style={styles.field}>
      <Text variant="small" weight="semibold">
        {t('listening.inputLabel')}
      </Text>
      <TextField
        multiline
        numberOfLines={LINES}
        editable={editable}
        onChangeText={onChange}
        autoCapitalize="none"
        autoCorrect={false}
        spellCheck={false}
        autoComplete="off"
        accessibilityLabel={t('listening.inputLabel')}
        style={styles.input}
      />
      <View>
        <ErrorLine message={isEmpty ? t('listening.empty') : null} weight="regular" />
      </View>
    </View>
  );
}

const { fontSize, lineHeight } = typeScale.lead;
const styles = StyleSheet.create({
  field: { gap: 8 },
  input: {
    minHeight: LINES * lineHeight + 2 * PADDING,
    padding: PADDING,
    fontSize,
    lineHeight,
    textAlignVertical: 'top',
  },
});
