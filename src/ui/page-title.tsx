import type { ReactNode } from 'react';
import { View } from 'react-native';
import { Text, type TextVariant } from './text';

type PageTitleProps = {
  /** A small line above the title. */
  kicker?: string | null;
  title: string;
  sub?: ReactNode;
  variant?: TextVariant;
  subVariant?: TextVariant;
  gap?: number;
};

/** What a page is, and what it is for. */
export function PageTitle({ kicker, title, sub, variant = 'title', subVariant = 'body', gap = 6 }: PageTitleProps) {
  return (
    <View style={{ gap }}>
      {kicker ? (
        <Text variant="overline" tone="muted">
          {kicker}
        </Text>
      ) : null}
      <Text variant={variant} accessibilityRole="header">
        {title}
      </Text>
      {sub ? (
        <Text variant={subVariant} tone="muted">
          {sub}
        </Text>
      ) : null}
    </View>
  );
}
