/*
 * Draws the bars as an SVG over one line per CEFR level, with the level names as ordinary text
 * below. The positions are in the units of CHART and are stretched to the width of the card.
 * Screen readers get the whole chart as one image with a single label.
 */
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import Svg, { Line, Rect } from 'react-native-svg';
import { readAsOne } from '@/platform/accessibility/read-as-one';
import { CEFR_LEVELS } from '@/services';
import { Card, SampleBadge, Text } from '@/ui';
import { usePalette } from '@/ui/theme';
import { type Bar, CHART } from './runs';

/**
 * The last bar has the strong colour. Bars are keyed by x because two runs may have the same
 * level.
 */
export function LevelChart({ bars }: { bars: readonly Bar[] }) {
  const { t } = useTranslation();
  const { colors } = usePalette();
  return (
    <Card style={styles.card}>
      <View style={styles.head}>
        <Text weight="bold" style={styles.title}>
          {t('placementV2.history.chartTitle')}
        </Text>
        <SampleBadge variant="micro" tone="muted" />
      </View>
      <View {...readAsOne(t('placementV2.history.chartA11y', { count: bars.length }))} accessibilityRole="image">
        {/* Stretched, so that on every screen each bar stands above its label. */}
        <Svg
          width="100%"
          height={CHART.height}
          viewBox={`0 0 ${CHART.width} ${CHART.height}`}
          preserveAspectRatio="none"
        >
          {CEFR_LEVELS.map((level, rank) => {
            // The lowest level has rank 0 and its line lies one band above the baseline, so a line
            // marks the top of its level's band.
            const y = CHART.baseline - CHART.band * (rank + 1);
            return <Line key={level} x1={0} x2={CHART.width} y1={y} y2={y} stroke={colors.lineSoft} strokeWidth={1} />;
          })}
          {bars.map(({ level: _, ...box }, place) => (
            <Rect key={box.x} {...box} rx={6} fill={place === bars.length - 1 ? colors.primary : colors.primaryBar} />
          ))}
        </Svg>
        <View style={styles.labels}>
          {bars.map(({ x, level }) => (
            <Text key={x} variant="micro" tone="muted" style={styles.label}>
              {level}
            </Text>
          ))}
        </View>
      </View>
    </Card>
  );
}

/**
 * The margin of the labels is a share of the chart's width, so it stretches along with the
 * drawing: a margin of 8 in a width of 320 would give 2.5%.
 */
const styles = StyleSheet.create({
  card: { gap: 12 },
  head: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  title: { flex: 1 },
  labels: { flexDirection: 'row', marginHorizontal: `${(100 * CHART.margin) / CHART.width}%` },
  label: { flex: 1, textAlign: 'center' },
});
