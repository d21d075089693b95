/*
 * Draws an exam figure, such as a map or plan, with its shapes, labels and compass, and marks on
 * it what the learner has answered. The text size is settled first, because the drawing space, the
 * height and the size of every label follow from it. Each label then becomes plain text, a
 * numbered blank or a letter to choose. Nothing here changes an answer: the marks come in as
 * props.
 */
import { PixelRatio, StyleSheet, View } from 'react-native';
import Svg, { Circle, G, Polygon, Rect } from 'react-native-svg';
import type { ExamFigure, FigureLabel } from '@/services/http/exam/exam-figure.records';
import { usePalette } from '@/ui/theme';
import { isAnswered } from '../question/attempt-answers';
import { blankNumbers, type FigureMarks } from './figure-rules';
import { drawingSpace, fontUnits, MARGIN, paintedShare, pointList } from './geometry';
import { HaloText } from './halo-text';
import { ShapeView } from './shape-view';

type FigureCanvasProps = FigureMarks & {
  figure: ExamFigure;
  /** In screen points; the height follows from the figure. */
  width: number;
  /**
   * Has no effect where `units` is given.
   */
  fontScale?: number;
  /** The size of the text in figure units, where it isn't to follow from the width. */
  units?: number;
};

export function FigureCanvas({
  figure,
  width,
  questions = [],
  answers = {},
  active = null,
  fontScale = 1,
  units,
}: FigureCanvasProps) {
  const { colors } = usePalette();
  const unit = units ?? fontUnits(width, figure.size[0], fontScale);
  const space = drawingSpace(figure, unit);
  // Keeps the proportions of the drawing space: a space of 400 by 200 at a width of 300 is 150
  // high.
  const height = (width * space.height) / space.width;
  // The drawing is made `share` times its size and scaled back by the same factor below, so the
  // two must change together.
  const share = paintedShare(width, height, PixelRatio.get());
  const blanks = blankNumbers(figure, questions);
  // A question without a label of its own is answered by naming a letter on the figure. Only the
  // active one counts, so the highlighted letter changes with the question.
  const letterQuestion = questions.find(({ n, label }) => n === active && !label);
  const chosenLetter = letterQuestion && answers[letterQuestion.n];

  // Text comes first, so a label that has any is never drawn as a blank or a letter.
  const drawLabel = (label: FigureLabel, key: number) => {
    const { id, text, x, y } = label;
    if (text) {
      return <HaloText key={key} text={text} x={x} y={y} size={unit} bold color={colors.ink} halo={colors.surface} />;
    }
    const n = blanks.get(id);
    if (n === undefined) return <Letter key={key} label={label} unit={unit} isChosen={id === chosenLetter} />;
    return (
      <Blank key={key} label={label} unit={unit} n={n} isActive={n === active} isFilled={isAnswered(answers, n)} />
    );
  };

  // The view box starts at minus MARGIN, and so does the background, or a strip at the top and
  // left would stay unpainted. Labels follow the shapes to lie on top of them. North is compared
  // with undefined because 0 is a real direction.
  return (
    <View style={[styles.canvas, { width, height }]}>
      <View style={{ transform: [{ scale: 1 / share }] }}>
        <Svg
          width={width * share}
          height={height * share}
          viewBox={`${-MARGIN} ${-MARGIN} ${space.width} ${space.height}`}
        >
          <Rect x={-MARGIN} y={-MARGIN} {...space} fill={colors.surface} />
          {figure.shapes.map((shape, index) => (
            // biome-ignore lint/suspicious/noArrayIndexKey: a shape has nothing of its own but its place in the list.
            <ShapeView key={index} shape={shape} unit={unit} />
          ))}
          {figure.labels.map(drawLabel)}
          {figure.north !== undefined && <Compass north={figure.north} left={figure.size[0] + MARGIN} unit={unit} />}
        </Svg>
      </View>
    </View>
  );
}

type LabelProps = { label: FigureLabel; unit: number };
type BlankProps = LabelProps & { n: number; isActive: boolean; isFilled: boolean };

/**
 * The offsets are half the box's sides, which centres it on the label's point: at a unit of 10 it
 * is 24 by 15.5. A dashed edge means no answer yet; the number stays either way.
 */
function Blank({ label: { x, y }, unit, n, isActive, isFilled }: BlankProps) {
  const { colors } = usePalette();
  return (
    <>
      <Rect
        x={x - 1.2 * unit}
        y={y - 0.775 * unit}
        width={2.4 * unit}
        height={1.55 * unit}
        rx={0.3 * unit}
        fill={isActive ? colors.primarySoft : colors.surface}
        stroke={colors.primary}
        strokeWidth={isActive ? 2.5 : 1.5}
        strokeDasharray={isFilled ? undefined : '4 3'}
      />
      <HaloText text={String(n)} x={x} y={y} size={unit} bold color={colors.primaryInk} />
    </>
  );
}

/**
 * The label's id is itself the letter shown, and it is what the answer is compared with.
 */
function Letter({ label: { id, x, y }, unit, isChosen }: LabelProps & { isChosen: boolean }) {
  const { colors } = usePalette();
  return (
    <>
      <Circle
        cx={x}
        cy={y}
        r={0.85 * unit}
        fill={isChosen ? colors.primary : colors.surface}
        stroke={isChosen ? colors.primary : colors.ink}
        strokeWidth={1.5}
      />
      <HaloText text={id} x={x} y={y} size={unit} bold color={isChosen ? colors.onPrimary : colors.ink} />
    </>
  );
}

/**
 * Its circle touches `left` and the line y = 0: at a unit of 10 the reach is 13 and the radius 15,
 * so the centre lies 15 in and 15 down.
 */
function Compass({ north, left, unit }: { north: number; left: number; unit: number }) {
  const { colors } = usePalette();
  const reach = 1.3 * unit;
  const radius = reach + 2;
  const [x, y] = [left + radius, radius];
  // Both halves share one base through the centre and differ only in where the tip is.
  const needle = (tipY: number) =>
    pointList([
      [x, tipY],
      [x + 0.38 * reach, y],
      [x - 0.38 * reach, y],
    ]);
  // The whole compass turns about its centre, clockwise for a positive angle; at 0 the dark half
  // points up.
  return (
    <G transform={`rotate(${north} ${x} ${y})`}>
      <Circle cx={x} cy={y} r={radius} fill={colors.surface} stroke={colors.lineStrong} strokeWidth={1} />
      <Polygon points={needle(y - reach)} fill={colors.ink} />
      <Polygon points={needle(y + reach)} fill={colors.surface} stroke={colors.ink} strokeWidth={1} />
    </G>
  );
}

/**
 * Scaling works from the middle of the inner view, so that view must be centred here or the
 * drawing would shift.
 */
const styles = StyleSheet.create({ canvas: { alignItems: 'center', justifyContent: 'center' } });
