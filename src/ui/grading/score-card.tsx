import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { clamp } from '@/core/numbers';
import { readAsOne } from '@/platform/accessibility/read-as-one';
import type { PronunciationLevel } from '@/services/constants';
import { Meter } from '../inside/meter';
import { Text } from '../text';
import { radii, usePalette } from '../theme';

type ScoreCardProps = {
  title: string;
  /** 0 to 100. */
  value: number;
  caption?: string;
  level: PronunciationLevel;
};

export function ScoreCard({ title, value, caption = '', level }: ScoreCardProps) {
  const { t } = useTranslation();
  const { colors, levels } = usePalette();
  const score = clamp(value, 0, 100);
  const rounded = Math.round(score);

  return (
    <View
      {...readAsOne(t('ui.score', { title, value: rounded, caption }))}
      style={[styles.card, { backgroundColor: colors.surface, borderColor: colors.line }]}
    >
      <Text variant="caption" weight="semibold" tone="muted">
        {title}
      </Text>
      <View style={styles.figures}>
        <Text variant="display" style={[styles.score, { color: levels[level].fg }]}>
          {rounded}
        </Text>
        <Text variant="caption" tone="muted">
          /100
        </Text>
      </View>
      <Meter value={score / 100} height={6} color={levels[level].bar} />
      {caption ? (
        <Text variant="micro" tone="muted">
          {caption}
        </Text>
      ) : null}
    </View>
  );
}

const styles = StyleSheet.create({
  card: {
    // Cards in a row shrink from the full width to equal shares; a share by `flex` would flatten one in a column.
    width: '100%',
    minWidth: 0,
    flexShrink: 1,
    gap: 6,
    padding: 14,
    borderRadius: radii.xl,
    borderWidth: 1,
  },
  // With the largest text, half a narrow phone is too little for a full score.
  figures: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'baseline', columnGap: 4 },
  score: { fontSize: 32, lineHeight: 36 },
});
