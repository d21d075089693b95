import { StyleSheet, View } from 'react-native';
import Svg, { Circle, Polygon, Rect } from 'react-native-svg';
import type { FlagShapes } from '@/core/target';
import { radii, usePalette } from './theme';

const EMPTY_BOX: FlagShapes['viewBox'] = [3, 2];

/** The height of a flag drawn that wide. */
export function flagHeight(flag: FlagShapes | null | undefined, width: number): number {
  const [boxWidth, boxHeight] = flag?.viewBox ?? EMPTY_BOX;
  return Math.round((width * boxHeight) / boxWidth);
}

type FlagDrawingProps = {
  flag: FlagShapes | null | undefined;
  width: number;
  height: number;
  /** How the drawing fills its box, as SVG names it. */
  fit?: 'none' | 'xMidYMid slice';
};

/** The shapes of a flag, or a neutral box where there is none. */
export function FlagDrawing({ flag, width, height, fit }: FlagDrawingProps) {
  const { colors } = usePalette();
  const [boxWidth, boxHeight] = flag?.viewBox ?? EMPTY_BOX;
  return (
    <Svg width={width} height={height} viewBox={`0 0 ${boxWidth} ${boxHeight}`} preserveAspectRatio={fit}>
      {flag ? (
        flag.shapes.map((shape, index) => (
          // biome-ignore lint/suspicious/noArrayIndexKey: the shapes of a flag never change places.
          <Shape key={index} shape={shape} />
        ))
      ) : (
        <Rect x={0} y={0} width={boxWidth} height={boxHeight} fill={colors.chip} />
      )}
    </Svg>
  );
}

export function FlagIcon({ flag, width = 42 }: { flag?: FlagShapes; width?: number }) {
  const height = flagHeight(flag, width);
  return (
    <View aria-hidden testID="flag-icon" style={[styles.frame, { width, height }]}>
      <FlagDrawing flag={flag} width={width} height={height} />
    </View>
  );
}

function Shape({ shape }: { shape: FlagShapes['shapes'][number] }) {
  switch (shape.kind) {
    case 'rect':
      return <Rect x={shape.x} y={shape.y} width={shape.w} height={shape.h} fill={shape.fill} />;
    case 'circle':
      return <Circle cx={shape.cx} cy={shape.cy} r={shape.r} fill={shape.fill} />;
    case 'polygon':
      return <Polygon points={shape.points.join(' ')} fill={shape.fill} />;
  }
}

const styles = StyleSheet.create({
  frame: { borderRadius: radii.sm, overflow: 'hidden' },
});
