import { useEffect, useRef, useState } from 'react';
import { StyleSheet, TextInput, View } from 'react-native';
import { Pressable } from '@/platform/pressable';
import { placeCaret } from '@/platform/text/caret';
import { MAX_FONT_SCALE, Text } from '../text';
import { radii, usePalette } from '../theme';

// A screen that is still sliding in can lose the first request for the keyboard.
const SECOND_FOCUS_MS = 400;

type OtpInputProps = {
  value: string;
  onChange: (digits: string) => void;
  /** Enter, or the keyboard's own key for being done. */
  onSubmit?: () => void;
  length?: number;
  label?: string;
  error?: boolean;
  autoFocus?: boolean;
  editable?: boolean;
};

export function OtpInput({
  value,
  onChange,
  onSubmit,
  length = 6,
  label,
  error = false,
  autoFocus = false,
  editable = true,
}: OtpInputProps) {
  const { colors } = usePalette();
  const field = useRef<TextInput>(null);
  const [hasFocus, setHasFocus] = useState(false);

  useEffect(() => {
    if (!autoFocus) return;
    field.current?.focus();
    const timer = setTimeout(() => field.current?.focus(), SECOND_FOCUS_MS);
    return () => clearTimeout(timer);
  }, [autoFocus]);

  const active = hasFocus ? Math.min(value.length, length - 1) : -1;
  const borderOf = (place: number) => {
    if (error) return colors.danger;
    return place === active ? colors.primary : colors.lineStrong;
  };

  return (
    <Pressable accessible={false} onPress={() => field.current?.focus()}>
      <View aria-hidden style={styles.boxes}>
        {Array.from({ length }, (_, place) => (
          <View
            // biome-ignore lint/suspicious/noArrayIndexKey: a box is its place.
            key={place}
            style={[
              styles.box,
              {
                backgroundColor: colors.surface,
                borderColor: borderOf(place),
                borderWidth: place === active ? 2 : 1.5,
              },
            ]}
          >
            <Text variant="h2" weight="bold">
              {value.charAt(place)}
            </Text>
          </View>
        ))}
      </View>
      {/* No length limit here: it would cut a pasted "123 456" before its blank is gone. */}
      <TextInput
        ref={field}
        value={value}
        onChangeText={(text) => onChange(text.replace(/[^0-9]/g, '').slice(0, length))}
        // A tap on a box lands somewhere in the unseen text, and the next digit would go in there.
        onSelectionChange={({ nativeEvent: { selection } }) => {
          if (field.current && selection.end < value.length) placeCaret(field.current, value.length);
        }}
        onSubmitEditing={() => onSubmit?.()}
        submitBehavior="submit"
        onFocus={() => setHasFocus(true)}
        onBlur={() => setHasFocus(false)}
        editable={editable}
        accessibilityLabel={label}
        keyboardType="number-pad"
        textContentType="oneTimeCode"
        autoComplete="one-time-code"
        maxFontSizeMultiplier={MAX_FONT_SCALE}
        caretHidden
        style={styles.field}
      />
    </Pressable>
  );
}

const styles = StyleSheet.create({
  boxes: { flexDirection: 'row', gap: 8 },
  // Boxes give way together on a phone too narrow for six of them.
  box: {
    flexShrink: 1,
    width: 48,
    height: 58,
    borderRadius: radii.md,
    alignItems: 'center',
    justifyContent: 'center',
  },
  // As good as invisible, but not at 0: there iOS takes the field from screen readers and from "Paste".
  field: { ...StyleSheet.absoluteFill, opacity: 0.02, color: 'transparent', outlineWidth: 0 },
});
