/*
 * Draws one key of the keyboard: KeyButton takes the press, and a coloured face inside it shows
 * the state. The caller's style sizes the outer cell, while the look picks the face's colours from
 * the palette. KeyButton calls the child function with whether the key is down, so the face alone
 * fades and the cell keeps its full area for touches.
 */
import type { ReactNode } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { radii, touch, usePalette } from '@/ui/theme';
import { KeyButton } from './key-button';

type KeyProps = {
  look: 'key' | 'function' | 'primary';
  label: string;
  onPress: () => void;
  disabled?: boolean;
  /** How wide it is. */
  style: StyleProp<ViewStyle>;
  children: ReactNode;
};

/** The gap around a key is part of it, so that no tap falls between two. */
export function Key({ look, label, onPress, disabled = false, style, children }: KeyProps) {
  const { colors } = usePalette();
  const face = {
    key: { backgroundColor: colors.surface, borderWidth: 1, borderColor: colors.lineStrong },
    function: { backgroundColor: colors.chip },
    primary: { backgroundColor: colors.primary },
  }[look];
  // Counts only while the key is enabled: a disabled one stays at 0.45 even when held.
  const pressedOpacity = look === 'primary' ? 0.8 : 0.7;
  return (
    <KeyButton label={label} disabled={disabled} onPress={onPress} style={[styles.cell, style]}>
      {(isDown) => (
        <View
          collapsable={false}
          style={[styles.face, face, { opacity: disabled ? 0.45 : isDown ? pressedOpacity : 1 }]}
        >
          {children}
        </View>
      )}
    </KeyButton>
  );
}

const styles = StyleSheet.create({
  cell: { paddingHorizontal: 2, paddingVertical: 3, borderRadius: radii.sm },
  face: { flexGrow: 1, minHeight: touch.min, alignItems: 'center', justifyContent: 'center', borderRadius: radii.sm },
});
