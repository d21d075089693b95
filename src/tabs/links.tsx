import { type Href, useRouter } from 'expo-router';
import type { ReactNode } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { Pressable } from '@/platform/pressable';
import { Card, Icon, Text } from '@/ui';
import { spoken } from '@/ui/spoken';
import { radii, usePalette } from '@/ui/theme';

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
      {leading}
      <View style={styles.texts}>
        <Text variant="bodyS" weight="bold">
          {title}
        </Text>
        <Text variant="caption" tone="muted">
          {caption}
        </Text>
        {children}
      </View>
      <Chevron />
    </CardButton>
  );
}

export function Chevron() {
  return <Icon name="chevronRight" size={20} color={usePalette().colors.faint} />;
}

const styles = StyleSheet.create({
  button: { borderRadius: radii['2xl'] },
  pressed: { opacity: 0.85 },
  row: { flexDirection: 'row', alignItems: 'center', gap: 12, paddingVertical: 12 },
  texts: { flex: 1, gap: 2 },
});
