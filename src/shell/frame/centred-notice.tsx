/*
 * Lays out an icon, a title and a text in the middle of a screen, with the caller's children below
 * the text and the footer handed to Screen, so that buttons stay out of the centred column.
 */
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { Icon, Screen, Text } from '@/ui';
import type { IconName } from '@/ui/icon';
import { usePalette } from '@/ui/theme';

type CentredNoticeProps = { icon: IconName; title: string; body: string; children?: ReactNode; footer?: ReactNode };

/** A whole screen that says one thing and offers the way on. */
export function CentredNotice({ icon, title, body, children, footer }: CentredNoticeProps) {
  const { colors } = usePalette();
  return (
    <Screen footer={footer}>
      <View style={styles.centre}>
        <Icon name={icon} size={48} color={colors.primary} />
        <Text variant="title" accessibilityRole="header" style={styles.text}>
          {title}
        </Text>
        <Text tone="muted" style={styles.text}>
          {body}
        </Text>
        {children}
      </View>
    </Screen>
  );
}

/**
 * The column takes all the free height, without which there would be nothing to centre in. Texts
 * need their own alignment, because centring the box doesn't centre wrapped lines.
 */
const styles = StyleSheet.create({
  centre: { flex: 1, alignItems: 'center', justifyContent: 'center', gap: 16 },
  text: { textAlign: 'center' },
});
