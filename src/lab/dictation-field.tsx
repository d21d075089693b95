/*
 * Draws a labelled input of several lines for typing what was heard, with a message below it when
 * the learner checks too early. The text goes up through `onChange` and doesn't come back as a
 * prop, so to clear the field a parent has to mount a new one. The only state here is the focus,
 * which sets the border.
 */
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet, TextInput, View } from 'react-native';
import { Text } from '@/ui';
import { MAX_FONT_SCALE, typeScale } from '@/ui/text';
import { fonts, radii, usePalette } from '@/ui/theme';

const LINES = 3;
/**
 * Enters `minHeight` twice, for top and bottom: three line heights plus 24.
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
  const { colors } = usePalette();
  // Takes the place of the browser's focus ring, which `outlineWidth: 0` turns off: the border is
  // 2 wide with focus and 1 without.
  const [isFocused, setFocused] = useState(false);
  // The view marked `aria-live` is there even without a message, because screen readers announce
  // changes inside a region they already know. Correction, spell checking and completion are off,
  // as they would supply the spelling that the learner has to find.
  return (
    <View style={styles.field}>
      <Text variant="small" weight="semibold">
        {t('listening.inputLabel')}
      </Text>
      <TextInput
        multiline
        numberOfLines={LINES}
        editable={editable}
        onChangeText={onChange}
        onFocus={() => setFocused(true)}
        onBlur={() => setFocused(false)}
        autoCapitalize="none"
        autoCorrect={false}
        spellCheck={false}
        autoComplete="off"
        maxFontSizeMultiplier={MAX_FONT_SCALE}
        accessibilityLabel={t('listening.inputLabel')}
        style={[
          styles.input,
          { color: colors.ink, backgroundColor: colors.surface },
          isFocused
            ? { borderWidth: 2, borderColor: colors.primary }
            : { borderWidth: 1, borderColor: colors.lineStrong },
        ]}
      />
      <View aria-live="polite">
        {isEmpty && (
          <Text variant="small" tone="danger">
            {t('listening.empty')}
          </Text>
        )}
      </View>
    </View>
  );
}

const { fontSize, lineHeight } = typeScale.lead;
const styles = StyleSheet.create({
  field: { gap: 8 },
  // Its border shows the focus.
  input: {
    outlineWidth: 0,
    minHeight: LINES * lineHeight + 2 * PADDING,
    padding: PADDING,
    borderRadius: radii.lg,
    fontFamily: fonts.regular,
    fontSize,
    lineHeight,
    textAlignVertical: 'top',
  },
});
