/*
 * Puts a border around the canvas of a figure and presents the whole to screen readers as one
 * image, described by the title and alt text. The canvas gets its props unchanged, so the outer
 * width is that of the canvas plus `FRAME`, which callers subtract from their room beforehand.
 */
import type { ComponentProps } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { readAsOne } from '@/platform/accessibility/read-as-one';
import { radii, usePalette } from '@/ui/theme';
import { FigureCanvas } from './figure-canvas';
import { figureSummary } from './figure-rules';

/** What the two borders add to the width of the canvas. */
export const FRAME = 2;

export function FramedFigure(canvas: ComponentProps<typeof FigureCanvas>) {
  const { t } = useTranslation();
  const { colors } = usePalette();
  return (
    <View
      {...readAsOne(t('exam.figure.a11y', { alt: figureSummary(canvas.figure) }))}
      accessibilityRole="image"
      style={[styles.frame, { borderColor: colors.line }]}
    >
      <FigureCanvas {...canvas} />
    </View>
  );
}

const styles = StyleSheet.create({
  frame: { alignSelf: 'flex-start', borderWidth: FRAME / 2, borderRadius: radii.md, overflow: 'hidden' },
});
