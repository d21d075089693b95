import { useRouter } from 'expo-router';
import type { ReactNode } from 'react';
import type { StyleProp, ViewStyle } from 'react-native';
import { Pressable } from '@/platform/pressable';

type ListLinkProps = {
  label: string;
  /** What it shows, for a screen reader: the label takes the place of all texts inside. */
  lines: readonly (string | undefined)[];
  params: { tier: string; name?: string } | { ext: '1' };
  style?: StyleProp<ViewStyle>;
  children: ReactNode;
};

/** Opens the word list of what it shows. */
export function ListLink({ label, lines, params, style, children }: ListLinkProps) {
  const router = useRouter();
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={label}
      accessibilityHint={lines.filter(Boolean).join('. ')}
      onPress={() => router.navigate({ pathname: '/vocab/words', params })}
      style={({ pressed }) => [style, { opacity: pressed ? 0.85 : 1 }]}
    >
      {children}
    </Pressable>
  );
}
