/*
 * Shows a message that is announced as an alert, and renders nothing for null.
 */
import { Text } from '@/ui';

export function ErrorLine({ message }: { message: string | null }) {
  if (message === null) return null;
  return (
    <Text accessibilityRole="alert" variant="small" weight="semibold" tone="danger">
      {message}
    </Text>
  );
}
