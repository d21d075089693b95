import * as v from 'valibot';
import { absentOrNullAs, brokenAs, filledText, wireRecord } from '../transport/wire';

const maybeFilled = absentOrNullAs(filledText, undefined);
const finite = v.pipe(v.number(), v.finite());
const length = v.pipe(finite, v.gtValue(0));

const area = {
  text: maybeFilled,
  role: brokenAs(v.picklist(['building', 'room', 'area', 'water', 'green', 'box']), undefined),
};

const shape = v.variant('kind', [
  wireRecord({ kind: v.literal('rect'), x: finite, y: finite, w: finite, h: finite, ...area }),
  wireRecord({ kind: v.literal('ellipse'), cx: finite, cy: finite, rx: finite, ry: finite, ...area }),
  wireRecord({
    kind: v.picklist(['line', 'road', 'path', 'arrow']),
    points: v.pipe(v.array(v.strictTuple([finite, finite])), v.minLength(2)),
    text: maybeFilled,
  }),
  wireRecord({ kind: v.literal('door'), x: finite, y: finite }),
]);
export type FigureShape = v.InferOutput<typeof shape>;

const label = wireRecord({ id: filledText, x: finite, y: finite, text: maybeFilled });
export type FigureLabel = v.InferOutput<typeof label>;

/** Keeps the entries that can be read: a map with one shape missing still helps. */
function readableOf<const S extends v.GenericSchema>(entry: S) {
  return absentOrNullAs(
    v.pipe(
      v.array(v.unknown()),
      v.transform((entries) =>
        entries.flatMap((raw): v.InferOutput<S>[] => {
          const read = v.safeParse(entry, raw);
          return read.success ? [read.output] : [];
        }),
      ),
    ),
    [],
  );
}

const examFigure = wireRecord({
  kind: v.picklist(['map', 'plan', 'diagram']),
  /** Width and height of the drawing. */
  size: v.strictTuple([length, length]),
  alt: v.string(),
  title: maybeFilled,
  /** Turn of the north arrow in degrees. */
  north: absentOrNullAs(finite, undefined),
  shapes: readableOf(shape),
  labels: readableOf(label),
});
export type ExamFigure = v.InferOutput<typeof examFigure>;

/** A figure that can't be read is left out; the questions beside it must stay. */
export const figureField = brokenAs(examFigure, undefined);
