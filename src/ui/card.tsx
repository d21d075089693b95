/*
 * Draws a rounded box whose tone sets its background and, for 'surface' alone, a border. Other
 * props go to the `View` as they are.
 */
import { View, type ViewProps, type ViewStyle } from 'react-native';
import { liveRegion } from '@/platform/accessibility/live-region';
import { type PaletteColors, radii, usePalette } from './theme';

type CardTone = 'surface' | 'soft' | 'dark' | 'primarySoft' | 'warn';

function lookOf(tone: CardTone, colors: PaletteColors): ViewStyle {
  switch (tone) {
    case 'surface':
      return { backgroundColor: colors.surface, borderWidth: 1, borderColor: colors.line };
    case 'soft':
      return { backgroundColor: colors.chip };
    case 'dark':
      return { backgroundColor: 'rgba(255,255,255,0.14)' };
    case 'primarySoft':
      return { backgroundColor: colors.primarySoft };
    case 'warn':
      return { backgroundColor: colors.warnBg };
  }
}

type CardProps = ViewProps & { tone?: CardTone; padding?: number; radius?: keyof typeof radii };

/**
 * `aria-live` is taken out of the props and reaches the view only through `liveRegion`. The
 * remaining props are spread after it, so they win where both set the same one. The caller's
 * `style` comes last and can override tone, padding and radius.
 */
export function Card({ tone = 'surface', padding = 16, radius = '2xl', style, 'aria-live': live, ...rest }: CardProps) {
  const { colors } = usePalette();
  return (
    <View
      {...liveRegion(live)}
      {...rest}
      style={[lookOf(tone, colors), { padding, borderRadius: radii[radius] }, style]}
    />
  );
}
