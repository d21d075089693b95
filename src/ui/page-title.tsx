/*
 * Stacks up to three texts as a page heading. The kicker and the sub render null when they are
 * empty, so neither leaves a gap behind, while the title is drawn in any case and carries the
 * header role, by which a screen reader finds the heading.
 */
import type { ReactNode } from 'react';
import { View } from 'react-native';
import { Text, type TextTone, type TextVariant } from './text';

type PageTitleProps = {
  /** A small line above the title. */
  kicker?: string | null;
  kickerTone?: TextTone;
  title: string;
  sub?: ReactNode;
  variant?: TextVariant;
  subVariant?: TextVariant;
  subTone?: TextTone;
  gap?: number;
};

/** What a page is, and what it is for. */
export function PageTitle({
  kicker,
  kickerTone = 'muted',
  title,
  sub,
  variant = 'title',
  subVariant = 'body',
  subTone = 'muted',
  gap = 6,
}: PageTitleProps) {
  return (
    <View style={{ gap }}>
      {kicker ? (
        <Text variant="overline" tone={kickerTone}>
          {kicker}
        </Text>
      ) : null}
      <Text variant={variant} accessibilityRole="header">
        {title}
      </Text>
      {sub ? (
        <Text variant={subVariant} tone={subTone}>
          {sub}
        </Text>
      ) : null}
    </View>
  );
}
