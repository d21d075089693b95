import { paletteOf } from '@/ui/theme';

const { colors } = paletteOf('light');

/** A conversation stands on the same dark ground in both colour schemes. */
export const ON_DARK = {
  ground: colors.ink,
  text: colors.onDark,
  muted: colors.onDarkMuted,
  accent: colors.primaryBar,
  faintFill: 'rgba(255,255,255,0.08)',
  fill: 'rgba(255,255,255,0.14)',
  line: 'rgba(255,255,255,0.32)',
} as const;
