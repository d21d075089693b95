/*
 * Draws a small heading that screen readers announce as a header.
 */
import { Text } from '@/ui';

export function SectionTitle({ children }: { children: string }) {
  return (
    <Text variant="overline" tone="muted" accessibilityRole="header">
      {children}
    </Text>
  );
}
