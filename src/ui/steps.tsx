/*
 * Draws progress as a row of equal segments, the finished ones in colour, and describes it to a
 * screen reader unless the row is decorative.
 */
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { readAsOne } from '@/platform/accessibility/read-as-one';
import { usePalette } from './theme';

type StepsProps = {
  total: number;
  /**
   * Segments count from 0, so 2 of 5 fills segments 0 and 1.
   */
  done: number;
  color?: string;
  gap?: number;
  label?: string;
  /** For rows whose meaning already stands in a text beside them. */
  decorative?: boolean;
};

export function Steps({ total, done, color, gap = 6, label, decorative = false }: StepsProps) {
  const { t } = useTranslation();
  const { colors } = usePalette();
  // Only the wording needs the cap. With 7 done of 5 it is given 5, while the segments simply all
  // come out filled. A `label` replaces the wording altogether.
  const spoken = label ?? t('ui.stepOf', { done: Math.min(done, total), total });
  return (
    <View {...readAsOne(decorative ? undefined : spoken)} style={[styles.row, { gap }]}>
      {Array.from({ length: total }, (_, step) => (
        <View
          // biome-ignore lint/suspicious/noArrayIndexKey: a segment is its place.
          key={step}
          style={[styles.segment, { backgroundColor: step < done ? (color ?? colors.primary) : colors.track }]}
        />
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row' },
  segment: { flex: 1, height: 6, borderRadius: 3 },
});
