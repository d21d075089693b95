import { StyleSheet } from 'react-native';
import { Pressable } from '@/platform/pressable';
import { Text } from '@/ui';
import { touch } from '@/ui/theme';

/** A way to another screen that stays in the background of this one. */
export function TextLink({ label, onPress }: { label: string; onPress: () => void }) {
  return (
    <Pressable accessibilityRole="link" accessibilityLabel={label} onPress={() => onPress()} style={styles.link}>
      <Text variant="small" weight="semibold" tone="primary" style={styles.label}>
        {label}
      </Text>
    </Pressable>
  );
}

const styles = StyleSheet.create({
  // It is easier to touch than its line is high.
  link: { minHeight: touch.min, marginVertical: -8, justifyContent: 'center', flexShrink: 1 },
  label: { textDecorationLine: 'underline', textAlign: 'right' },
});
