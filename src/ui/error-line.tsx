import { StyleSheet } from 'react-native';
import { Text, type TextTone, type TextVariant, type TextWeight } from './text';

type ErrorLineProps = {
  /** Nothing is drawn without one. */
  message: string | null | undefined;
  centered?: boolean;
  variant?: TextVariant;
  weight?: TextWeight;
  tone?: TextTone;
};

/** What went wrong, in one line that a screen reader says at once. */
export function ErrorLine({ message, centered = false, variant = 'small', weight, tone = 'danger' }: ErrorLineProps) {
  if (!message) return null;
  return (
    <Text
      accessibilityRole="alert"
      aria-live="assertive"
      variant={variant}
      weight={weight ?? (variant === 'small' ? 'semibold' : undefined)}
      tone={tone}
      style={centered && styles.centered}
    >
      {message}
    </Text>
  );
}

const styles = StyleSheet.create({ centered: { textAlign: 'center' } });
