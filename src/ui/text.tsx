/*
 * Turns a variant, a weight and a tone into a native text style and passes the remaining props on.
 * The variant picks the size, the line height and a default weight from a table. The tone names a
 * colour of the active palette, so a text is redrawn when the palette changes. The caller's style
 * is applied after these and wins over them.
 */
import { useState } from 'react';
import { Text as NativeText, type TextProps as NativeTextProps, type TextStyle } from 'react-native';
import { i18n } from '@/core/i18n';
import { usesBrandFont } from '@/core/i18n/locales';
import { liveRegion } from '@/platform/accessibility/live-region';
import { spokenIn } from '@/platform/accessibility/spoken-language';
import { toneMarkRoom } from '@/platform/text/tone-mark-room';
import { fonts, type PaletteColors, usePalette } from './theme';

export type TextWeight = keyof typeof fonts;
type TypeStyle = {
  fontSize: number;
  lineHeight: number;
  weight: TextWeight;
  letterSpacing?: number;
  uppercase?: true;
};

export type TextVariant =
  | 'hero'
  | 'display'
  | 'title'
  | 'h2'
  | 'h3'
  | 'sentence'
  | 'lead'
  | 'body'
  | 'bodyS'
  | 'small'
  | 'caption'
  | 'micro'
  | 'overline';

export const typeScale: Readonly<Record<TextVariant, TypeStyle>> = {
  hero: { fontSize: 36, lineHeight: 47, weight: 'bold' },
  display: { fontSize: 40, lineHeight: 52, weight: 'bold' },
  title: { fontSize: 28, lineHeight: 36, weight: 'bold' },
  h2: { fontSize: 24, lineHeight: 31, weight: 'bold' },
  h3: { fontSize: 20, lineHeight: 28, weight: 'bold' },
  sentence: { fontSize: 26, lineHeight: 38, weight: 'semibold' },
  lead: { fontSize: 17, lineHeight: 25, weight: 'semibold' },
  body: { fontSize: 16, lineHeight: 24, weight: 'regular' },
  bodyS: { fontSize: 15, lineHeight: 22, weight: 'regular' },
  small: { fontSize: 14, lineHeight: 21, weight: 'regular' },
  caption: { fontSize: 13, lineHeight: 19, weight: 'regular' },
  micro: { fontSize: 12, lineHeight: 17, weight: 'regular' },
  overline: { fontSize: 13, lineHeight: 18, weight: 'bold', letterSpacing: 0.8, uppercase: true },
};

/** The most by which the system's text size may enlarge a text or a text input. */
export const MAX_FONT_SCALE = 1.3;

/**
 * Maps the tones that a caller can name to palette keys. A key that the palette lacks is a type
 * error here, and `TextTone` still keeps the exact names.
 */
const TONES = {
  ink: 'ink',
  soft: 'inkSoft',
  muted: 'muted',
  faint: 'faint',
  primary: 'primaryInk',
  onPrimary: 'onPrimary',
  ok: 'ok',
  warn: 'warn',
  danger: 'danger',
  onDark: 'onDark',
  onDarkSoft: 'onDarkSoft',
  onDarkMuted: 'onDarkMuted',
} as const satisfies Record<string, keyof PaletteColors>;
export type TextTone = keyof typeof TONES;

/**
 * The type asks for an entry for each weight in `fonts`, so a weight added there has to be added
 * here too.
 */
const SYSTEM_WEIGHTS: Record<TextWeight, TextStyle['fontWeight']> = {
  regular: '400',
  medium: '500',
  semibold: '600',
  bold: '700',
};

export type TextProps = NativeTextProps & {
  variant?: TextVariant;
  weight?: TextWeight;
  tone?: TextTone;
  /** The language of the text, where it isn't that of the app. */
  language?: string;
};

export function Text({
  variant = 'body',
  weight,
  tone = 'ink',
  language,
  style,
  'aria-live': live,
  ...rest
}: TextProps) {
  const { colors } = usePalette();
  // Asked once, when the text mounts: a change of language doesn't switch the font of a text that
  // is already on screen.
  const [hasBrandFont] = useState(() => usesBrandFont(i18n.language));
  const type = typeScale[variant];
  // A `title` with the weight `medium` keeps its size of 28 and only loses its bold.
  const drawnWeight = weight ?? type.weight;

  // Each family of the brand font is one weight; a second weight on top would be faked by the system.
  const font = hasBrandFont ? { fontFamily: fonts[drawnWeight] } : { fontWeight: SYSTEM_WEIGHTS[drawnWeight] };
  const look: TextStyle = {
    ...font,
    fontSize: type.fontSize,
    lineHeight: type.lineHeight,
    color: colors[TONES[tone]],
    ...(type.letterSpacing !== undefined && { letterSpacing: type.letterSpacing }),
    ...(type.uppercase && { textTransform: 'uppercase' }),
  };
  // What the caller passes in `rest` comes later and so outweighs the scale limit and the two
  // helpers. The room for tone marks is worked out from the same styles and comes last, so it also
  // outweighs the caller's style.
  return (
    <NativeText
      maxFontSizeMultiplier={MAX_FONT_SCALE}
      {...spokenIn(language)}
      {...liveRegion(live)}
      {...rest}
      style={[look, style, toneMarkRoom(rest.children, [look, style])]}
    />
  );
}
