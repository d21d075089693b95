/*
 * Draws letters in boxes, as a field to type in or as a fixed row with verdict colours. In the
 * field, a nearly invisible TextInput lies over the drawn boxes and takes the taps and the keys.
 * Its text is cleaned and handed to the parent, whose new value then fills the boxes. Both forms
 * share one box, whose look follows from its tone.
 */
import { useRef, useState } from 'react';
import { StyleSheet, TextInput, View } from 'react-native';
import { readAsOne } from '@/platform/accessibility/read-as-one';
import { placeCaret } from '@/platform/text/caret';
import { Text, useRevealFocused } from '@/ui';
import { radii, usePalette } from '@/ui/theme';
import { cleanTyped } from './spelling';

type LetterBoxesProps = {
  value: string;
  onChange: (value: string) => void;
  /**
   * The expected number of letters. It sets how many boxes stand there at first, but more letters
   * than this can be typed.
   */
  length: number;
  email: boolean;
  label: string;
  editable?: boolean;
};

/** A field that shows each letter in a box of its own. */
export function LetterBoxes({ value, onChange, length, email, label, editable = true }: LetterBoxesProps) {
  const reveal = useRevealFocused();
  // While the field has focus, the box after the last letter is outlined in place of the hidden
  // caret. With 3 letters in 3 boxes there is no such box, so none is outlined.
  const [hasFocus, setHasFocus] = useState(false);
  const field = useRef<TextInput>(null);
  // Spreading splits by code point, so a character such as 𠮷, which is two units in the string,
  // fills one box and not two.
  const letters = [...value];
  // The row grows past the expected length: with length 3 and 5 letters typed there are 5 boxes,
  // so the surplus stays visible.
  return (
    <View style={styles.frame}>
      <View aria-hidden style={styles.row}>
        {Array.from({ length: Math.max(length, letters.length) }, (_, place) => (
          <Box
            // biome-ignore lint/suspicious/noArrayIndexKey: a box is its place.
            key={place}
            ch={letters[place] ?? ''}
            tone={place < letters.length ? 'filled' : 'empty'}
            active={hasFocus && place === letters.length}
          />
        ))}
      </View>
      <TextInput
        ref={field}
        value={value}
        onChangeText={(text) => onChange(cleanTyped(text, length, email))}
        onFocus={() => {
          setHasFocus(true);
          reveal();
        }}
        onBlur={() => setHasFocus(false)}
        // A tap on a box lands somewhere in the unseen text, and the next letter would go in there.
        onSelectionChange={({ nativeEvent: { selection } }) => {
          // Both numbers count string units, so the end is value.length and not letters.length.
          // Once the caret is there the condition is false, so moving it does not set off another
          // move.
          if (field.current && selection.end < value.length) placeCaret(field.current, value.length);
        }}
        editable={editable}
        accessibilityLabel={label}
        keyboardType={email ? 'email-address' : 'default'}
        autoCapitalize="none"
        autoCorrect={false}
        autoComplete="off"
        spellCheck={false}
        caretHidden
        style={styles.field}
      />
    </View>
  );
}

/**
 * The places in bad count from 0 within letters. Without bad, the whole row takes the ok tone.
 */
type LetterRowProps = { letters: readonly string[]; bad?: ReadonlySet<number>; label: string };

export function LetterRow({ letters, bad, label }: LetterRowProps) {
  return (
    <View {...readAsOne(label)} style={styles.row}>
      {letters.map((letter, place) => (
        // biome-ignore lint/suspicious/noArrayIndexKey: a box is its place.
        <Box key={place} ch={letter} tone={bad?.has(place) ? 'bad' : 'ok'} />
      ))}
    </View>
  );
}

type BoxProps = { ch: string; tone: 'ok' | 'bad' | 'filled' | 'empty'; active?: boolean };

function Box({ ch, tone, active = false }: BoxProps) {
  const { colors } = usePalette();
  // The text colour is split off because it belongs on the Text, while the remaining colours style
  // the View around it.
  const { color, ...look } = {
    ok: { color: colors.ok, backgroundColor: colors.okBg, borderColor: colors.okBg },
    bad: { color: colors.danger, backgroundColor: colors.dangerBg, borderColor: colors.danger },
    filled: { color: colors.ink, backgroundColor: colors.surface, borderColor: colors.line },
    empty: { color: colors.ink, backgroundColor: colors.surface, borderColor: colors.lineStrong },
  }[tone];
  // The active style comes last in the list, so its border width and colour win over those of the
  // box and the tone.
  return (
    <View style={[styles.box, look, active && { borderWidth: 2, borderColor: colors.primary }]}>
      <Text variant="lead" weight="bold" style={{ color }}>
        {ch}
      </Text>
    </View>
  );
}

const styles = StyleSheet.create({
  frame: { paddingVertical: 2 },
  row: { flexDirection: 'row', flexWrap: 'wrap', gap: 6 },
  box: {
    minWidth: 30,
    minHeight: 40,
    alignItems: 'center',
    justifyContent: 'center',
    paddingHorizontal: 2,
    borderWidth: 1.5,
    borderRadius: radii.sm,
  },
  // As good as invisible, but not at 0: there iOS takes the field from screen readers.
  field: { ...StyleSheet.absoluteFill, opacity: 0.02, color: 'transparent', outlineWidth: 0, fontSize: 16 },
});
