import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { readAsOne } from '@/platform/accessibility/read-as-one';
import { stayPut } from '@/ui/layout/stay-put';
import { usePalette } from '@/ui/theme';
import { Box } from './drawing/box';
import { InkStroke } from './drawing/marks';
import { normalizeStroke, type Polyline } from './geometry';
import { usePen } from './use-pen';

type PenSurfaceProps = {
  size: number;
  enabled: boolean;
  label: string;
  /** A finished stroke, in the units of the box. */
  onStroke: (points: Polyline) => void;
  children: ReactNode;
};

/** Takes the finger and draws the stroke under it, in a picture of its own: a move redraws nothing of `children`. */
export function PenSurface({ size, enabled, label, onStroke, children }: PenSurfaceProps) {
  const { colors } = usePalette();
  const { live, penProps } = usePen(size, enabled, (points) => onStroke(normalizeStroke(points, size)));
  return (
    <View
      {...readAsOne(label)}
      {...penProps}
      style={[styles.surface, { width: size, height: size }, enabled && stayPut]}
    >
      {children}
      <View style={StyleSheet.absoluteFill}>
        <Box size={size}>
          <InkStroke points={normalizeStroke(live, size)} color={colors.ink} />
        </Box>
      </View>
    </View>
  );
}

// A touch is measured from the view that it hits, and the children shake.
const styles = StyleSheet.create({ surface: { pointerEvents: 'box-only' } });
