/*
 * Draws one shape of a figure as SVG, in the figure's own units and the colours of the palette.
 * `ShapeView` chooses by `kind`: rectangles and ellipses are styled by their role, a door is a
 * small box, and what remains is a line through points. Sizes that should follow the text are
 * multiples of `unit`. A text is drawn after its shape, so it lies on top, with a halo that sets
 * it off from the lines it crosses.
 */
import { Ellipse, Polygon, Polyline, Rect } from 'react-native-svg';
import type { FigureShape } from '@/services/http/exam/exam-figure.records';
import { type Palette, usePalette } from '@/ui/theme';
import { arrowParts, pointList, textPlace } from './geometry';
import { HaloText } from './halo-text';

type AreaShape = Extract<FigureShape, { kind: 'rect' | 'ellipse' }>;
/**
 * Selected by having `points`, so a new kind with points joins by itself and then needs a look in
 * `Way`.
 */
type LineShape = Extract<FigureShape, { points: unknown }>;
/** `unit` is the size of the figure's text. */
type ShapeProps<Shape> = { shape: Shape; unit: number };

export function ShapeView({ shape, unit }: ShapeProps<FigureShape>) {
  const { colors } = usePalette();
  switch (shape.kind) {
    case 'rect':
    case 'ellipse':
      return <Area shape={shape} unit={unit} />;
    // The position is the middle of the door: at a unit of 10 the box is 16 by 5 and begins 8 to
    // the left and 2.5 above.
    case 'door':
      return (
        <Rect
          x={shape.x - 0.8 * unit}
          y={shape.y - 0.25 * unit}
          width={1.6 * unit}
          height={0.5 * unit}
          fill={colors.surface}
          stroke={colors.ink}
          strokeWidth={1.5}
        />
      );
    default:
      return <Way shape={shape} unit={unit} />;
  }
}

function lookOf(role: AreaShape['role'], { colors, skills }: Palette) {
  switch (role) {
    case 'area':
      return { fill: 'none', stroke: colors.lineStrong, strokeDasharray: '6 4' };
    case 'building':
      return { fill: colors.chip, stroke: colors.inkSoft };
    case 'room':
      return { fill: colors.surface, stroke: colors.lineStrong };
    case 'water':
      return { fill: skills.listening.bg, stroke: skills.listening.fg };
    case 'green':
      return { fill: skills.solid.bg, stroke: skills.solid.fg };
    default:
      return { fill: colors.surface, stroke: colors.ink };
  }
}

function Area({ shape, unit }: ShapeProps<AreaShape>) {
  const palette = usePalette();
  const { colors } = palette;
  const { text, role } = shape;
  const look = { ...lookOf(role, palette), strokeWidth: 1.5 };
  const isOpen = role === 'area';
  // An open area is filled with `none`, which would paint no halo at all, so its text takes the
  // surface colour instead.
  const type = { size: unit, color: colors.ink, halo: isOpen ? colors.surface : look.fill };

  if (shape.kind === 'ellipse') {
    return (
      <>
        <Ellipse cx={shape.cx} cy={shape.cy} rx={shape.rx} ry={shape.ry} {...look} />
        {text ? <HaloText text={text} x={shape.cx} y={shape.cy} {...type} /> : null}
      </>
    );
  }
  const { x, y, w, h } = shape;
  // The middle of an open area belongs to what stands in it.
  const place = isOpen
    ? ({ x: x + 0.5 * unit, y: y + 0.9 * unit, anchor: 'start', bold: true, color: colors.muted } as const)
    : { x: x + w / 2, y: y + h / 2 };
  // `place` is spread after `type`, so that its colour wins: the text of an open area is muted,
  // others keep the ink.
  return (
    <>
      <Rect x={x} y={y} width={w} height={h} rx={isOpen ? 6 : 3} {...look} />
      {text ? <HaloText text={text} {...type} {...place} /> : null}
    </>
  );
}

function Way({ shape: { kind, points, text }, unit }: ShapeProps<LineShape>) {
  const { colors } = usePalette();
  const look = {
    road: { stroke: colors.track, strokeWidth: 1.6 * unit },
    path: { stroke: colors.muted, strokeWidth: 2, strokeDasharray: '5 4' },
    line: { stroke: colors.inkSoft, strokeWidth: 1.5 },
    arrow: { stroke: colors.ink, strokeWidth: 2 },
  }[kind];
  // The shaft of an arrow stops short of the tip and a filled triangle completes it. The text is
  // still placed by the full points.
  const arrow = kind === 'arrow' ? arrowParts(points, unit) : null;
  // The name of a road is written on the road itself, so the halo has to match the road and not
  // the surface around it.
  const halo = kind === 'road' ? colors.track : colors.surface;
  return (
    <>
      <Polyline
        points={pointList(arrow?.shaft ?? points)}
        fill="none"
        strokeLinecap="round"
        strokeLinejoin="round"
        {...look}
      />
      {arrow && <Polygon points={pointList(arrow.head)} fill={colors.ink} />}
      {text ? (
        <HaloText text={text} {...textPlace(points)} size={0.9 * unit} color={colors.inkSoft} halo={halo} />
      ) : null}
    </>
  );
}
