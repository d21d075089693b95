/*
 * Draws a speech bubble whose side depends on who speaks, and whose fill and text tone also depend
 * on the surface behind it.
 */
import { Children, type ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { Text, type TextTone } from '../text';
import { type Palette, radii, usePalette } from '../theme';

type BubbleProps = {
  kind: 'user' | 'ai' | 'tip';
  surface?: 'dark' | 'brand';
  /** Of a plain text that isn't in the app's language. */
  language?: string;
  children: ReactNode;
};

export function Bubble({ kind, surface = 'dark', language, children }: BubbleProps) {
  const { fill, tone } = lookOf(usePalette(), kind, surface);
  // Bare strings and numbers can't stand directly in a native `View`, so they are wrapped in a
  // `Text`. One element among the children is enough to draw them as they are, and then `tone` and
  // `language` go unused.
  const isPlainText = Children.toArray(children).every((child) => typeof child !== 'object');
  return (
    <View style={[styles.bubble, kind === 'user' ? styles.user : styles.partner, { backgroundColor: fill }]}>
      {isPlainText ? (
        <Text tone={tone} language={language}>
          {children}
        </Text>
      ) : (
        children
      )}
    </View>
  );
}

function lookOf(
  { name, colors }: Palette,
  kind: BubbleProps['kind'],
  surface: 'dark' | 'brand',
): { fill: string; tone: TextTone } {
  // Comes before the surface is looked at: a tip has the same look on both.
  if (kind === 'tip') return { fill: colors.warnBg, tone: 'ink' };
  if (surface === 'dark') {
    return { fill: kind === 'user' ? 'rgba(255,255,255,0.08)' : 'rgba(255,255,255,0.14)', tone: 'onDark' };
  }
  if (kind === 'user') return { fill: colors.surface, tone: 'ink' };
  // The palette's name matters only here, for the partner on the brand surface.
  return name === 'dark'
    ? { fill: 'rgba(14,16,36,0.16)', tone: 'onPrimary' }
    : { fill: 'rgba(255,255,255,0.18)', tone: 'onDark' };
}

const styles = StyleSheet.create({
  bubble: { maxWidth: 300, paddingHorizontal: 16, paddingVertical: 12, borderRadius: radii['2xl'] },
  user: { alignSelf: 'flex-end', borderBottomEndRadius: 4 },
  partner: { alignSelf: 'flex-start', borderBottomStartRadius: 4 },
});
