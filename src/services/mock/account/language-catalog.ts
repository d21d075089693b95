/*
 * Holds the languages on offer together with their flags, drawn from plain shapes on a canvas of
 * 30 by 20. Small helpers build rectangles, circles and polygons, the flag functions combine them,
 * and the catalog at the end refers to the results. The order of the shapes counts: a field comes
 * first and whatever lies on it follows. Everything is computed once, when the module loads, and a
 * flag used in both lists is the same object.
 */
import type { InferInput } from 'valibot';
import type { flagShapes } from '../../http/transport/core.records';

/** A flag as the gateway sends it, always 30 units wide and 20 high. */
type Flag = InferInput<typeof flagShapes>;
type Shape = Flag['shapes'][number];

const WIDTH = 30;
const HEIGHT = 20;

/**
 * Keeps the sent numbers short: a third of the height, 6.666…, becomes 6.67.
 */
const rounded = (value: number) => Math.round(value * 100) / 100;

const rect = (x: number, y: number, w: number, h: number, fill: string): Shape => ({
  kind: 'rect',
  x: rounded(x),
  y: rounded(y),
  w: rounded(w),
  h: rounded(h),
  fill,
});
const circle = (cx: number, cy: number, r: number, fill: string): Shape => ({
  kind: 'circle',
  cx: rounded(cx),
  cy: rounded(cy),
  r,
  fill,
});
const polygon = (corners: [number, number][], fill: string): Shape => ({
  kind: 'polygon',
  points: corners.flat().map(rounded),
  fill,
});

const field = (fill: string) => rect(0, 0, WIDTH, HEIGHT, fill);
/**
 * Equal bands from top to bottom. Three fills start at 0, 6.67 and 13.33, each 6.67 high.
 */
const rows = (...fills: string[]) =>
  fills.map((fill, i) => rect(0, (i * HEIGHT) / fills.length, WIDTH, HEIGHT / fills.length, fill));
/**
 * Equal bands from left to right. Three fills start at 0, 10 and 20, each 10 wide.
 */
const columns = (...fills: string[]) =>
  fills.map((fill, i) => rect((i * WIDTH) / fills.length, 0, WIDTH / fills.length, HEIGHT, fill));

/**
 * The point at distance `r` from a centre. As y grows downwards, a growing angle turns clockwise
 * on the screen, and straight up is negative.
 */
const around = (cx: number, cy: number, r: number, angle: number): [number, number] => [
  cx + r * Math.cos(angle),
  cy + r * Math.sin(angle),
];

const UP = -Math.PI / 2;

/** Five points, the first of them in the direction of `angle`. */
function star(cx: number, cy: number, r: number, fill: string, angle = UP): Shape {
  // Ten corners, 36° apart, alternate between the outer radius and 0.382 of it, the ratio of a
  // regular five-pointed star.
  const corners = Array.from({ length: 10 }, (_, i) =>
    around(cx, cy, i % 2 === 0 ? r : r * 0.382, angle + (i * Math.PI) / 5),
  );
  return polygon(corners, fill);
}

const flag = (...shapes: Shape[]): Flag => ({ view_box: [WIDTH, HEIGHT], shapes });

function unitedStates(): Flag {
  // Thirteen stripes of about 1.54 each. The seven red ones take the even positions 0 to 12, and
  // the white field shows between them.
  const stripe = HEIGHT / 13;
  const red = Array.from({ length: 7 }, (_, i) => rect(0, 2 * i * stripe, WIDTH, stripe, '#B22234'));
  // The blue corner is seven stripes high, about 10.77, and has to come after the stripes to cover
  // them.
  return flag(field('#FFFFFF'), ...red, rect(0, 0, 12, 7 * stripe, '#3C3B6E'));
}

function china(): Flag {
  const yellow = '#FFDE00';
  // Centres of the small stars. The one at 10, 2 gets the angle atan2(3, -5), about 149°, which
  // points down and to the left.
  const small = [
    [10, 2],
    [12, 4],
    [12, 7],
    [10, 9],
  ] as const;
  // The small stars point at the middle of the large one.
  const stars = small.map(([x, y]) => star(x, y, 1, yellow, Math.atan2(5 - y, 5 - x)));
  return flag(field('#DE2910'), star(5, 5, 3, yellow), ...stars);
}

function southKorea(): Flag {
  const [cx, cy] = [WIDTH / 2, HEIGHT / 2];
  // The angle of the flag's diagonal, atan2(20, 30) or about 33.7°. The disc and the bars both
  // take their direction from it.
  const tilt = Math.atan2(HEIGHT, WIDTH);
  const blue = '#0047A0';
  const red = '#CD2E3A';
  // Seventeen points along the rim, from `tilt` to `tilt` plus 180°; the polygon closes them along
  // the diagonal.
  const lowerHalf = Array.from({ length: 17 }, (_, i) => around(cx, cy, 5, tilt + (i * Math.PI) / 16));
  // Each group of three bars in a corner is drawn as one block, square to the flag's diagonal.
  const bars = [tilt, Math.PI - tilt, Math.PI + tilt, -tilt].map((angle) => {
    // `distance` runs along the diagonal and `aside` at a right angle to it, so each block
    // measures 2.4 by 4.8.
    const corner = (distance: number, aside: number) =>
      around(...around(cx, cy, distance, angle), aside, angle + Math.PI / 2);
    return polygon([corner(8.2, -2.4), corner(10.6, -2.4), corner(10.6, 2.4), corner(8.2, 2.4)], '#000000');
  });
  // The order makes the curved border: the blue half covers the red disc, then a small red circle
  // at the upper left and a small blue one at the lower right each reach over the diagonal into
  // the other colour.
  return flag(
    field('#FFFFFF'),
    circle(cx, cy, 5, red),
    polygon(lowerHalf, blue),
    circle(...around(cx, cy, 2.5, tilt + Math.PI), 2.5, red),
    circle(...around(cx, cy, 2.5, tilt), 2.5, blue),
    ...bars,
  );
}

const american = unitedStates();
const spanish = flag(
  rect(0, 0, WIDTH, 5, '#AA151B'),
  rect(0, 5, WIDTH, 10, '#F1BF00'),
  rect(0, 15, WIDTH, 5, '#AA151B'),
  circle(9, 10, 2.5, '#AA151B'),
);
const brazilian = flag(
  field('#009739'),
  polygon(
    [
      [15, 1.7],
      [28.3, 10],
      [15, 18.3],
      [1.7, 10],
    ],
    '#FEDD00',
  ),
  circle(15, 10, 3.5, '#012169'),
);
const french = flag(...columns('#002395', '#FFFFFF', '#ED2939'));

/** The languages on offer, as the gateway lists them: those to learn, and those to learn from. */
export const LANGUAGE_CATALOG = {
  available: [
    { target: 'en', name: 'English', status: 'open', accent: 'us', flag: american },
    { target: 'es', name: 'Español', status: 'open', accent: 'latam', flag: spanish },
    {
      target: 'de',
      name: 'Deutsch',
      status: 'soon',
      accent: null,
      flag: flag(...rows('#000000', '#DD0000', '#FFCE00')),
    },
    {
      target: 'it',
      name: 'Italiano',
      status: 'soon',
      accent: null,
      flag: flag(...columns('#009246', '#FFFFFF', '#CE2B37')),
    },
    { target: 'fr', name: 'Français', status: 'soon', accent: null, flag: french },
    {
      target: 'ru',
      name: 'Русский',
      status: 'soon',
      accent: null,
      flag: flag(...rows('#FFFFFF', '#0039A6', '#D52B1E')),
    },
    { target: 'pt', name: 'Português', status: 'soon', accent: 'br', flag: brazilian },
  ],
  l1_options: [
    { l1: 'vi', name: 'Tiếng Việt', status: 'open', flag: flag(field('#DA251D'), star(15, 10, 6, '#FFFF00')) },
    { l1: 'en', name: 'English', status: 'open', flag: american },
    { l1: 'es', name: 'Español', status: 'soon', flag: spanish },
    { l1: 'zh', name: '中文', status: 'soon', flag: china() },
    { l1: 'ja', name: '日本語', status: 'soon', flag: flag(field('#FFFFFF'), circle(15, 10, 6, '#BC002D')) },
    { l1: 'ko', name: '한국어', status: 'soon', flag: southKorea() },
    {
      l1: 'th',
      name: 'ภาษาไทย',
      status: 'soon',
      flag: flag(field('#A51931'), rect(0, 3.33, WIDTH, 13.34, '#F4F5F8'), rect(0, 6.67, WIDTH, 6.66, '#2D2A4A')),
    },
    { l1: 'id', name: 'Bahasa Indonesia', status: 'soon', flag: flag(...rows('#CE1126', '#FFFFFF')) },
    { l1: 'pt', name: 'Português', status: 'soon', flag: brazilian },
    { l1: 'fr', name: 'Français', status: 'soon', flag: french },
  ],
};
