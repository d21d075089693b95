import { type Ref, useState } from 'react';
import { StyleSheet, TextInput, type TextInputProps } from 'react-native';
import { GROWS_WITH_TEXT } from '@/platform/text/growing-field';
import { useRevealFocused } from '../layout/keyboard-scroll-view';
import { MAX_FONT_SCALE } from '../text';
import { fonts, radii, usePalette } from '../theme';

type TextFieldProps = TextInputProps & {
  ref?: Ref<TextInput>;
  hasError?: boolean;
  /** The border's width while the field hasn't the focus. */
  idleBorder?: number;
};

/** A framed field for text. Its border shows the focus and what is wrong. */
export function TextField({ hasError = false, idleBorder = 1, style, onFocus, onBlur, ...input }: TextFieldProps) {
  const { colors } = usePalette();
  const [isFocused, setFocused] = useState(false);
  const reveal = useRevealFocused();
  const frame = {
    borderColor: hasError ? colors.danger : isFocused ? colors.primary : colors.lineStrong,
    borderWidth: isFocused ? 2 : idleBorder,
  };
  return (
    <TextInput
      maxFontSizeMultiplier={MAX_FONT_SCALE}
      {...input}
      onFocus={(event) => {
        setFocused(true);
        // From one field to the next the keyboard stays up, and nothing else tells the page to scroll.
        reveal();
        onFocus?.(event);
      }}
      onBlur={(event) => {
        setFocused(false);
        onBlur?.(event);
      }}
      style={[
        styles.field,
        { color: colors.ink, backgroundColor: colors.surface },
        frame,
        input.multiline && GROWS_WITH_TEXT,
        style,
      ]}
    />
  );
}

const styles = StyleSheet.create({
  field: { outlineWidth: 0, borderRadius: radii.lg, fontFamily: fonts.regular },
});
