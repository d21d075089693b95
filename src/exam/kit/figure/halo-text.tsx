import { G, Text as SvgText } from 'react-native-svg';

type HaloTextProps = {
  text: string;
  x: number;
  y: number;
  size: number;
  color: string;
  /** Keeps the text readable where it crosses a line. */
  halo?: string;
  bold?: boolean;
  anchor?: 'start' | 'middle';
  angle?: number;
};

export function HaloText({ text, x, y, size, color, halo, bold, anchor = 'middle', angle = 0 }: HaloTextProps) {
  const type = {
    x,
    y: y + 0.35 * size,
    fontSize: size,
    // The system's own, which a browser would not pick by itself.
    fontFamily: 'sans-serif',
    fontWeight: bold ? 'bold' : 'normal',
    textAnchor: anchor,
  };
  return (
    <G transform={angle ? `rotate(${angle} ${x} ${y})` : undefined}>
      {halo && (
        <SvgText {...type} fill={halo} stroke={halo} strokeWidth={0.28 * size} strokeLinejoin="round">
          {text}
        </SvgText>
      )}
      <SvgText {...type} fill={color}>
        {text}
      </SvgText>
    </G>
  );
}
