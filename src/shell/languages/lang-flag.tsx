/*
 * Draws a language's flag in a thin frame, either as a rounded rectangle or cropped to a circle.
 * It is hidden from screen readers, so the language has to be named beside it.
 */
import { StyleSheet, View } from 'react-native';
import type { FlagShapes } from '@/core/target';
import { FlagDrawing, flagHeight } from '@/ui/flag-icon';
import { usePalette } from '@/ui/theme';

type LangFlagProps = { flag: FlagShapes | null; width?: number; dimmed?: boolean; round?: boolean };

export function LangFlag({ flag, width = 36, dimmed = false, round = false }: LangFlagProps) {
  const { colors } = usePalette();
  const height = round ? width : flagHeight(flag, width);
  // A width of 36 gives a radius of 5 and 44 gives 6; up to 31 the minimum of 4 holds.
  const borderRadius = round ? width / 2 : Math.max(4, Math.round(width / 7));
  return (
    <View
      aria-hidden
      style={[styles.frame, { width, height, borderRadius, borderColor: colors.line, opacity: dimmed ? 0.45 : 1 }]}
    >
      <FlagDrawing flag={flag} width={width - 2} height={height - 2} fit={round ? 'xMidYMid slice' : 'none'} />
    </View>
  );
}

/**
 * The border takes one point on each side, which is why the drawing gets two less: 36 leaves 34.
 */
const styles = StyleSheet.create({ frame: { borderWidth: 1, overflow: 'hidden' } });
