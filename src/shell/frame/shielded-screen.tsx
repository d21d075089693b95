import { useIsFocused } from 'expo-router';
import type { ReactNode } from 'react';
import { StyleSheet } from 'react-native';
import { TapShield } from '@/ui';

/** A double tap opens a screen, or closes one, and leaves alone what then lies under the finger. */
export function ShieldedScreen({ children }: { children: ReactNode }) {
  return (
    <TapShield isShown={useIsFocused()} style={styles.fill}>
      {children}
    </TapShield>
  );
}

const styles = StyleSheet.create({ fill: { flex: 1 } });
