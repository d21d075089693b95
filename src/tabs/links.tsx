import { type Href, useRouter } from 'expo-router';
import type { ReactNode } from 'react';
import { type StyleProp, StyleSheet, type ViewStyle } from 'react-native';
import { Pressable } from '@/platform/pressable';
import { Card, Chevron, RowBody } from '@/ui';
import { spoken } from '@/ui/spoken';
import { radii } from '@/ui/theme';

type CardButtonProps = { href: Href; label: string; hint?: string; style?: StyleProp<ViewStyle>; children: ReactNode };

/** A card that is one button, read as `label`; `hint` tells the rest of what it shows. */
export function CardButton({ href, label, hint, style, children }: CardButtonProps) {
  const router = useRouter();
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={label}
      accessibilityHint={hint}
      onPress={() => router.navigate(href)}
      style={({ pressed }) => [styles.button, pressed && styles.pressed]}
    >
      <Card style={style}>{children}</Card>
    </Pressable>
  );
}

type LinkRowProps = { href: Href; title: string; caption: string; leading?: ReactNode; children?: ReactNode };

/** The usual link of a tab: a title over a caption, and an arrow. Its children stand below the caption. */
export function LinkRow({ href, title, caption, leading, children }: LinkRowProps) {
  return (
    <CardButton href={href} label={spoken(title, caption)} style={styles.row}>
      <RowBody title={title} caption={caption} leading={leading} trailing={<Chevron />}>
        {children}
      </RowBody>
    </CardButton>
  );
}

const styles = StyleSheet.create({
  button: { borderRadius: radii['2xl'] },
  pressed: { opacity: 0.85 },
  row: { paddingVertical: 12 },
});
