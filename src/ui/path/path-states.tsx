import { StyleSheet, View } from 'react-native';
import { Bone } from '../bone';
import { SlowNotice } from '../slow-notice';
import { Text } from '../text';
import { radii, usePalette } from '../theme';
import { PathButton } from './path-button';

export function PathLoading({ label, onRetry }: { label: string; onRetry?: () => void }) {
  // A bone is given a flag and no colours, so the name of the palette has to decide.
  const dark = usePalette().name === 'dark';
  return (
    <>
      <SlowNotice onRetry={onRetry} />
      <View accessible accessibilityRole="progressbar" accessibilityLabel={label} style={styles.loading}>
        <Bone width="45%" height={12} dark={dark} />
        <Bone width="75%" height={22} dark={dark} />
        <Bone height={8} dark={dark} />
        <Bone height={64} radius={radii.lg} dark={dark} />
        <Bone height={64} radius={radii.lg} dark={dark} />
        <Bone height={64} radius={radii.lg} dark={dark} />
      </View>
    </>
  );
}

type PathErrorProps = { message: string; retryLabel: string; onRetry: () => void };

/**
 * `onRetry` is required here, unlike while loading, because the button is drawn in any case.
 */
export function PathError({ message, retryLabel, onRetry }: PathErrorProps) {
  return (
    <View style={styles.error}>
      <Text variant="bodyS" tone="muted">
        {message}
      </Text>
      <PathButton variant="secondary" label={retryLabel} onPress={onRetry} />
    </View>
  );
}

const styles = StyleSheet.create({ loading: { gap: 14 }, error: { gap: 12 } });
