/*
 * Draws one skill of the board as a row: its name, the trend pill and the value text on a line
 * that can wrap, then a bar for the score. The entry decides what appears: without a score there
 * is no bar, and the CEFR caption is for vocabulary alone. The words come from valueText and the
 * muted tone from isMeasured, so a skill with a value but no score still counts as measured.
 */
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import type { SkillsBoardEntry } from '@/services/http/home/skills.records';
import { ProgressBar, Text } from '@/ui';
import { usePalette } from '@/ui/theme';
import { TABULAR } from '../figures';
import { isMeasured } from './skill-gains';
import { valueText } from './skill-texts';
import { TrendPill } from './trend-pill';

// A score of 0 must not look like no score.
const SLIVER = 2;

/**
 * The bar is filled by the score over 100, raised to SLIVER at least: 57 gives 0.57, and 0 gives 2
 * / 100 = 0.02. Its condition compares with null because a plain truth test would drop the bar of
 * a score of 0.
 */
export function PartRow({ skill, divider }: { skill: SkillsBoardEntry; divider: boolean }) {
  const { t, i18n } = useTranslation();
  const { colors } = usePalette();
  return (
    <View style={[styles.row, divider && { borderBottomWidth: 1, borderBottomColor: colors.lineSoft }]}>
      <View style={styles.line}>
        <Text variant="bodyS" weight="semibold" style={styles.name}>
          {t(`skills.names.${skill.id}`)}
        </Text>
        <TrendPill trend={skill.trend} />
        <Text variant="bodyS" weight="bold" tone={isMeasured(skill) ? 'ink' : 'muted'} style={[TABULAR, styles.value]}>
          {valueText(t, skill, i18n.language)}
        </Text>
      </View>
      {skill.score !== null && (
        <View aria-hidden>
          <ProgressBar value={Math.max(SLIVER, skill.score) / 100} track={colors.chip} />
        </View>
      )}
      {skill.id === 'vocabulary' && skill.cefr && (
        <Text variant="caption" tone="muted">
          {t('skills.vocabCefr', { level: skill.cefr })}
        </Text>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  row: { gap: 8, paddingVertical: 12 },
  line: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', columnGap: 8, rowGap: 4 },
  name: { flexGrow: 1, flexBasis: 120 },
  // Also on a line of its own it stands with the other values.
  value: { marginStart: 'auto' },
});
