/*
 * Lets the learner build a sentence by tapping pieces. It works with places, the indexes into
 * `pieces`, so that equal texts stay apart. Each render derives the placed order from the taps or
 * from `value`, and the pool is whatever is left. A tap computes the next order, stores it and
 * sends the whole sentence up through `onChange`.
 */
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { orderIn, sentenceOf } from '@/core/piece-order';
import { getTarget } from '@/core/target';
import { Pressable } from '@/platform/pressable';
import { Text } from '@/ui';
import { radii, touch, usePalette } from '@/ui/theme';
import type { AnswerProps } from './answer-props';

export function Reorder({ pieces, value, onChange, graded }: AnswerProps & { pieces: readonly string[] }) {
  const { t } = useTranslation();
  const { colors } = usePalette();
  // The text alone doesn't tell which of two equal pieces was tapped. It still decides, when the screen sets another.
  const [tapped, setTapped] = useState<number[]>([]);
  // With the pieces "the", "cat", "the", a tap on the last gives the same text as a tap on the
  // first; as long as `value` matches the taps, place 2 stays the one taken. When they differ, the
  // places are worked out from `value`.
  const order = sentenceOf(pieces, tapped) === value ? tapped : orderIn(value, pieces);
  const pool = [...pieces.keys()].filter((place) => !order.includes(place));

  // Callers build `next` from `order`, not from `tapped`, so a tap after the screen has set a
  // value adds to what is shown.
  const arrange = (next: number[]) => {
    setTapped(next);
    onChange(sentenceOf(pieces, next));
  };
  // One chip serves both rows: a placed one is taken out on a tap, one from the pool goes to the
  // end. Its place is the key because two pieces may have the same text. Grading disables both
  // kinds.
  const chip = (place: number, isPlaced: boolean) => (
    <Pressable
      key={place}
      accessibilityRole="button"
      accessibilityLabel={pieces[place]}
      disabled={graded !== null}
      onPress={() => arrange(isPlaced ? order.filter((other) => other !== place) : [...order, place])}
      style={[
        styles.chip,
        isPlaced
          ? { borderColor: colors.primary, backgroundColor: colors.primarySoft }
          : { borderColor: colors.lineStrong, backgroundColor: colors.surface },
      ]}
    >
      <Text weight="semibold" language={getTarget()} style={styles.label}>
        {pieces[place]}
      </Text>
    </Pressable>
  );

  return (
    <>
      <View style={[styles.chips, styles.answer, { borderColor: colors.lineStrong }]}>
        {order.map((place) => chip(place, true))}
      </View>
      {pool.length > 0 && <View style={styles.chips}>{pool.map((place) => chip(place, false))}</View>}
      {!graded && order.length > 0 && (
        <Pressable accessibilityRole="button" onPress={() => arrange([])} style={styles.clear}>
          <Text variant="bodyS" weight="semibold" tone="primary" style={styles.label}>
            {t('practiceGen.clear')}
          </Text>
        </Pressable>
      )}
    </>
  );
}

const styles = StyleSheet.create({
  chips: { flexDirection: 'row', flexWrap: 'wrap', gap: 8 },
  // As high as with a chip in it, so that the first tap moves nothing.
  answer: { minHeight: touch.min + 14, padding: 6, borderWidth: 1, borderStyle: 'dashed', borderRadius: radii.lg },
  chip: {
    minWidth: touch.min,
    maxWidth: '100%',
    minHeight: touch.min,
    alignItems: 'center',
    justifyContent: 'center',
    paddingHorizontal: 14,
    borderWidth: 1,
    borderRadius: radii.md,
  },
  label: { userSelect: 'none' },
  clear: { alignSelf: 'flex-start', minWidth: touch.min, minHeight: touch.min, justifyContent: 'center' },
});
