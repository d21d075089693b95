/*
 * Draws a tone as a small line, hidden from screen readers, by turning its pitch values into
 * polyline points.
 */
import { View } from 'react-native';
import Svg, { Polyline } from 'react-native-svg';

const WIDTH = 34;
const HEIGHT = 22;
const MARGIN = 3;

/** The corners of the line that draws a tone; its values run from 1, the lowest pitch, to 5. */
export function contourPoints(contour: readonly number[]): string {
  // A tone of one value is doubled to give the line two ends; otherwise the step would divide by
  // 0.
  const values = contour.length === 1 ? [...contour, ...contour] : contour;
  const step = (WIDTH - 2 * MARGIN) / (values.length - 1);
  // Pitch 5 lies at y = 3 and pitch 1 at 3 + 4 · 4 = 19, the margin above the bottom edge.
  return values.map((value, place) => `${MARGIN + place * step},${MARGIN + (5 - value) * 4}`).join(' ');
}

export function ToneContour({ contour, color }: { contour: readonly number[]; color: string }) {
  return (
    <View aria-hidden>
      <Svg width={WIDTH} height={HEIGHT} viewBox={`0 0 ${WIDTH} ${HEIGHT}`}>
        <Polyline
          points={contourPoints(contour)}
          fill="none"
          stroke={color}
          strokeWidth={2.5}
          strokeLinecap="round"
          strokeLinejoin="round"
        />
      </Svg>
    </View>
  );
}
