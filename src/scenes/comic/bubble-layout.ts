import { clamp } from '@/core/numbers';

export type Size = { w: number; h: number };
type Point = { x: number; y: number };
/** Left, top, width, height. */
export type Box = readonly [number, number, number, number];

type Spot = Point & { tip: Point | null; where: 'top' | 'above' | 'side' | 'below' | 'corner' };
type BubblePlacement = Spot & Size;

export const BUBBLE_RADIUS = 14;
/** The margins below are those of a picture this wide, and shrink with it. */
const FULL_WIDTH = 1280;
const OUT_OF_FRAME = 1_000_000;
const COVERED_FACE = 10_000;

/** Face boxes come as fractions of the picture. */
export function facesToPx(faces: Readonly<Record<string, readonly number[]>>, { w, h }: Size): Map<string, Box> {
  const boxes = new Map<string, Box>();
  for (const [speaker, box] of Object.entries(faces)) {
    const [left = 0, top = 0, width = 0, height = 0] = box;
    if (box.length === 4 && box.every(Number.isFinite)) boxes.set(speaker, [left * w, top * h, width * w, height * h]);
  }
  return boxes;
}

const marginOf = (frame: Size) => Math.max(6, (28 * frame.w) / FULL_WIDTH);

/** The most that a bubble can take of its picture. */
export const roomOn = (frame: Size): Size => ({
  w: frame.w - 2 * marginOf(frame),
  h: frame.h - 2 * marginOf(frame),
});

/** They take more than the usual letter: a bubble too narrow for them would break a word that is alone. */
const WIDE = /[\u2e80-\u9fff\uff00-\uffefA-Zmw]/g;

export function estimateBubble(text: string, frame: Size, fontSize: number): Size {
  const inner = 0.9 * fontSize;
  const widest = Math.min(0.62 * frame.w, 22 * fontSize);
  const letters = text.length + 0.6 * (text.match(WIDE)?.length ?? 0);
  const textWidth = letters * fontSize * 0.62 * 1.08;
  const oneLine = textWidth + 2 * inner;
  const w = Math.max(3 * fontSize, Math.min(widest, oneLine));
  // Dividing a text that just fits by its own width can give a hair more than 1.
  const lines = oneLine <= w ? 1 : Math.ceil(textWidth / (w - 2 * inner));
  return { w: Math.ceil(w), h: Math.ceil(lines * fontSize * 1.32 + inner * 1.4) };
}

/** The first spot around the speaker's face that lies in the frame and covers no face; else the least bad one. */
export function placeBubble(size: Size, speaker: Box | null, others: readonly Box[], frame: Size): BubblePlacement {
  const { w, h } = size;
  const scale = frame.w / FULL_WIDTH;
  const margin = marginOf(frame);
  const gap = Math.max(14, 46 * scale);
  const right = frame.w - margin - w;
  const bottom = frame.h - margin - h;
  const clampX = (x: number) => clamp(x, margin, Math.max(margin, right));
  if (!speaker) return { x: clampX((frame.w - w) / 2), y: margin, w, h, tip: null, where: 'top' };

  const [fx, fy, fw, fh] = speaker;
  const centre = fx + fw / 2;
  const head = { x: centre, y: fy + 0.1 * fh };
  const ySide = clamp(fy - 0.2 * h, margin, Math.max(margin, bottom));
  const along = (y: number, where: Spot['where'], shifts = [0.5, 0.8, 0.2]): Spot[] =>
    shifts.map((shift) => ({ x: clampX(centre - shift * w), y, tip: head, where }));
  const spots: Spot[] = [
    ...along(fy - gap - h, 'above', [0.5]),
    ...along(Math.max(fy - gap - h, margin), 'above'),
    { x: fx - gap - w, y: ySide, tip: { x: fx + 0.12 * fw, y: fy + 0.3 * fh }, where: 'side' },
    { x: fx + fw + gap, y: ySide, tip: { x: fx + 0.88 * fw, y: fy + 0.3 * fh }, where: 'side' },
    ...along(bottom, 'below'),
    { x: margin, y: margin, tip: head, where: 'corner' },
    { x: right, y: margin, tip: head, where: 'corner' },
  ];

  const halo = 6 * scale;
  const penalty = ({ x, y }: Spot) => {
    const isInside = x >= margin - 1 && y >= margin - 1 && x <= right + 1 && y <= bottom + 1;
    const grown: Box = [x - halo, y - halo, w + 2 * halo, h + 2 * halo];
    const covered = [speaker, ...others].reduce((sum, face) => sum + coveredShare(face, grown), 0);
    return (isInside ? 0 : OUT_OF_FRAME) + COVERED_FACE * covered;
  };
  // Two spots that cover the same can differ in the last digit; the earlier is meant.
  return { ...spots.reduce((best, spot) => (penalty(spot) < penalty(best) - 1e-6 ? spot : best)), w, h };
}

function coveredShare([fx, fy, fw, fh]: Box, [x, y, w, h]: Box): number {
  const across = Math.min(x + w, fx + fw) - Math.max(x, fx);
  const down = Math.min(y + h, fy + fh) - Math.max(y, fy);
  return across > 0 && down > 0 ? (across * down) / Math.max(fw * fh, 1) : 0;
}

/** The triangle from within the bubble to its tip. */
export function tailPoints({ x, y, w, h, tip }: BubblePlacement, radius = BUBBLE_RADIUS): [number, number][] | null {
  if (!tip) return null;
  const inset = radius + 8;
  const baseX = clamp(tip.x, x + inset, x + w - inset);
  const baseY = clamp(tip.y, y + inset, y + h - inset);
  const length = Math.hypot(tip.x - baseX, tip.y - baseY) || 1;
  const halfBase = clamp(0.1 * w, 8, 14);
  const acrossX = ((tip.y - baseY) / length) * halfBase;
  const acrossY = ((tip.x - baseX) / length) * halfBase;
  return [
    [baseX - acrossX, baseY + acrossY],
    [baseX + acrossX, baseY - acrossY],
    [tip.x, tip.y],
  ];
}
