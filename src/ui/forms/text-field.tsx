import { useState } from 'react';
import { StyleSheet, TextInput, type TextInputProps } from 'react-native';
import { MAX_FONT_SCALE } from '../text';
import { fonts, radii, usePalette } from '../theme';

type TextFieldProps = Omit<TextInputProps, 'onFocus' | 'onBlur'> & {
  hasError?: boolean;
  /** The border's width while the field hasn't the focus. */
  idleBorder?: number;
};

/** A framed field for text. Its border shows the focus and what is wrong. */
export function TextField({ hasError = false, idleBorder = 1, style, ...input }: TextFieldProps) {
  const { colors } = usePalette();
  const [isFocused, setFocused] = useState(false);
  const frame = {
    borderColor: hasError ? colors.danger : isFocused ? colors.primary : colors.lineStrong,
    borderWidth: isFocused ? 2 : idleBorder,
  };
  return (
    <TextInput
      maxFontSizeMultiplier={MAX_FONT_SCALE}
      {...input}
      onFocus={() => setFocused(true)}
      onBlur={() => setFocused(false)}
      style={[styles.field, { color: colors.ink, backgroundColor: colors.surface }, frame, style]}
    />
  );
}

const styles = StyleSheet.create({
  field: { outlineWidth: 0, borderRadius: radii.lg, fontFamily: fonts.regular },
});
