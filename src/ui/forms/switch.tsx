import { StyleSheet, View } from 'react-native';
import { Pressable } from '@/platform/pressable';
import { usePalette } from '../theme';

type SwitchProps = {
  value: boolean;
  onValueChange: (value: boolean) => void;
  /** For screen readers; the caption beside the switch is the screen's. */
  label: string;
  /** It looks the same: it only waits for its last change to be saved. */
  disabled?: boolean;
};

export function Switch({ value, onValueChange, label, disabled = false }: SwitchProps) {
  const { colors } = usePalette();
  return (
    <Pressable
      accessibilityRole="switch"
      accessibilityLabel={label}
      accessibilityState={{ checked: value, disabled }}
      disabled={disabled}
      hitSlop={{ top: 6, bottom: 6, left: 4, right: 4 }}
      onPress={() => onValueChange(!value)}
      style={[styles.track, { backgroundColor: value ? colors.primary : colors.waveIdle }]}
    >
      <View style={[styles.thumb, { left: value ? 23 : 3, backgroundColor: colors.surface }]} />
    </Pressable>
  );
}

const styles = StyleSheet.create({
  track: { width: 52, height: 32, borderRadius: 16 },
  thumb: { position: 'absolute', top: 3, width: 26, height: 26, borderRadius: 13 },
});
