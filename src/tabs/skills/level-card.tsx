/*
 * Shows one skill's level with the level it is near, the change over past assessments, the range
 * of its score and its trend. The level and the range come from the skill itself, while the change
 * is worked out from the board's history. Each part is optional except the name and the trend, and
 * a skill without a level says so in words.
 */
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { formatAmount } from '@/core/formatters';
import { readAsOne } from '@/platform/accessibility/read-as-one';
import type { SkillsBoard, SkillsBoardEntry } from '@/services/http/home/skills.records';
import { Card, Text } from '@/ui';
import { TABULAR } from '../figures';
import { gainOf } from './skill-gains';
import { TrendPill } from './trend-pill';

export function LevelCard({ skill, history }: { skill: SkillsBoardEntry; history: SkillsBoard['history'] }) {
  const { t, i18n } = useTranslation();
  const { id, cefr, near, range, trend } = skill;
  // The history holds a speaking and a listening level per assessment, so any id other than
  // listening is measured by speaking.
  const gain = gainOf(history, id === 'listening' ? 'listening' : 'speaking');
  // Levels of two characters such as B1 get the large style, and longer ones such as Pre-A1 the
  // smaller. A gain of 0 is not mentioned. For a loss of 1, `count` is 1 so that the plural form
  // fits, while `signed` stays -1; only a rise needs its plus added.
  return (
    <Card style={styles.card}>
      <Text variant="overline" tone="muted">
        {t(`skills.names.${id}`)}
      </Text>
      {cefr ? (
        <View {...readAsOne(near ? t('skills.levelNearA11y', { level: cefr, near }) : cefr)} style={styles.level}>
          {/* At full size the longest level would break in a card of half the width. */}
          <Text variant={cefr.length > 2 ? 'title' : 'display'} style={TABULAR}>
            {cefr}
          </Text>
          {near && (
            <Text variant="caption" tone="muted">
              {t('skills.near', { level: near })}
            </Text>
          )}
        </View>
      ) : (
        <Text tone="muted">{t('skills.notYet')}</Text>
      )}
      {gain && gain.levels !== 0 && (
        <Text variant="caption" tone="soft">
          {t('skills.gain', {
            levels: t('skills.gainLevels', {
              count: Math.abs(gain.levels),
              signed: gain.levels > 0 ? `+${gain.levels}` : gain.levels,
            }),
            weeks: t('skills.inWeeks', { count: gain.weeks }),
          })}
        </Text>
      )}
      {range && (
        <Text variant="caption" tone="soft">
          {t('skills.range', { lo: formatAmount(range[0], i18n.language), hi: formatAmount(range[1], i18n.language) })}
        </Text>
      )}
      <TrendPill trend={trend} />
    </Card>
  );
}

/**
 * Two cards stand side by side once there is room for 140 + 12 + 140 = 292, counting the gap set
 * by the board. On less width they wrap, and each grows to fill its row.
 */
const styles = StyleSheet.create({
  card: { flexGrow: 1, flexBasis: 140, gap: 4 },
  level: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'baseline', columnGap: 6 },
});
