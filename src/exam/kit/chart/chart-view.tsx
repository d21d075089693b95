// biome-ignore-all lint/suspicious/noArrayIndexKey: series, categories and values belong together by their places.
import { useTranslation } from 'react-i18next';
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import Svg, { Circle, G, Line, Polyline, Rect, Text as SvgText } from 'react-native-svg';
import { readAsOne } from '@/platform/accessibility/read-as-one';
import type { WritingChart } from '@/services/http/exam/exam-writing.records';
import { Text } from '@/ui';
import { usePalette } from '@/ui/theme';
import { chartLayout, chartSummary, LABEL_SIZE, PLOT, TICK_GAP } from './chart-rules';

/**
 * Both lists need four colours, since the colour is picked by remainder of four whatever the
 * theme.
 */
const SERIES_COLORS = {
  light: ['#3B3FE8', '#0F8A5F', '#D9822B', '#B3479B'],
  dark: ['#8B8FFF', '#4FC98A', '#F0A04B', '#E27BC8'],
};

/** The bars or lines that a writing task asks the learner to describe. */
export function ChartView({ chart }: { chart: WritingChart }) {
  const { t } = useTranslation();
  const { name, colors } = usePalette();
  // A window of 390 gives a drawing of 314; from 596 up it stays at 520.
  const width = Math.min(520, useWindowDimensions().width - 76);
  // The layout must get the same width as the drawing below, or names and bars would miss their
  // places.
  const { height, start, ticks, nameAngle, x, y, bar } = chartLayout(chart, width);
  // A fifth series (index 4) takes the first colour again. The legend uses this too, so swatch and
  // series match.
  const colorOf = (series: number) => SERIES_COLORS[name][series % 4];
  // The layout estimates label widths from this same size, so a different font size here would
  // make names collide or waste room.
  const type = { fontSize: LABEL_SIZE, fontFamily: 'sans-serif', fill: colors.muted };

  // Moving comes before turning, so each name turns about its own point under the category. A
  // turned name ends at that point and hangs down and to the left; a level one is centred on it.
  const drawName = (category: string, at: number) => (
    <G key={at} transform={`translate(${x(at)} ${PLOT.baseline + (nameAngle ? 6 : 12)}) rotate(${nameAngle})`}>
      <SvgText {...type} y={4} textAnchor={nameAngle ? 'end' : 'middle'}>
        {category}
      </SvgText>
    </G>
  );
  // The dots come after the line so that they lie on top of it, and their rim in the surface
  // colour sets them off from it.
  const drawLine = ({ values }: WritingChart['series'][number], series: number) => (
    <G key={series}>
      <Polyline
        points={values.map((value, at) => `${x(at)},${y(value)}`).join(' ')}
        fill="none"
        stroke={colorOf(series)}
        strokeWidth={2}
      />
      {values.map((value, at) => (
        <Circle
          key={at}
          cx={x(at)}
          cy={y(value)}
          r={4}
          fill={colorOf(series)}
          stroke={colors.surface}
          strokeWidth={2}
        />
      ))}
    </G>
  );
  // The layout hands back the whole rectangle, side offset between series included, so only the
  // colour is added here.
  const drawBars = ({ values }: WritingChart['series'][number], series: number) => (
    <G key={series}>
      {values.map((value, at) => (
        <Rect key={at} {...bar(series, at, value)} fill={colorOf(series)} />
      ))}
    </G>
  );

  // A screen reader gets the summary in place of the separate drawn texts. Grid lines are drawn
  // first, so bars and lines cover them. With one series there is no legend, and its name is heard
  // only in the summary.
  return (
    <View
      {...readAsOne(t('exam.writing.chartA11y', { data: chartSummary(chart) }))}
      accessibilityRole="image"
      style={styles.chart}
    >
      <Text variant="small" weight="bold">
        {chart.title}
      </Text>
      {chart.unit ? (
        <Text variant="micro" tone="muted">
          {chart.unit}
        </Text>
      ) : null}
      <Svg width={width} height={height}>
        {ticks.map(({ value: tick, text }) => (
          <G key={tick}>
            <Line
              x1={start}
              x2={width - PLOT.end}
              y1={y(tick)}
              y2={y(tick)}
              stroke={tick === 0 ? colors.lineStrong : colors.lineSoft}
              strokeWidth={1}
            />
            <SvgText {...type} x={start - TICK_GAP} y={y(tick) + 4} textAnchor="end">
              {text}
            </SvgText>
          </G>
        ))}
        {chart.categories.map(drawName)}
        {chart.series.map(chart.kind === 'line' ? drawLine : drawBars)}
      </Svg>
      {chart.series.length > 1 && (
        <View style={styles.legend}>
          {chart.series.map((series, at) => (
            <View key={at} style={styles.entry}>
              <View style={[styles.swatch, { backgroundColor: colorOf(at) }]} />
              <Text variant="micro" tone="soft">
                {series.name}
              </Text>
            </View>
          ))}
        </View>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  chart: { gap: 2 },
  legend: { flexDirection: 'row', flexWrap: 'wrap', columnGap: 14, rowGap: 4 },
  entry: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  swatch: { width: 10, height: 10, borderRadius: 2 },
});
