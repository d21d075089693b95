/*
 * Shows this week's minutes per skill as bars, then a chart of several weeks if any of them has
 * minutes. The bars are measured against the busiest skill of this week, while the chart has its
 * own scale, so lengths in the two can't be compared.
 */
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { formatInteger } from '@/core/formatters';
import { sum } from '@/core/numbers';
import type { SkillMap } from '@/services/http/home/micro-skills.records';
import { ProgressBar } from '@/ui';
import { usePalette } from '@/ui/theme';
import { WeekColumns } from './charts/week-columns';
import { Note, Panel } from './panel';
import { hasMinutes } from './progress-model';
import { SkillLine } from './skill-line';

export function MinutesPanel({ map }: { map: SkillMap }) {
  const { t, i18n } = useTranslation();
  const { colors, skills } = usePalette();
  const minutes = map.skills.map(({ minutesWeek }) => minutesWeek);
  // The floor of 1 avoids dividing by zero in a week without practice. Minutes of 30, 60 and 0
  // fill 0.5, 1 and 0 of their bars.
  const most = Math.max(1, ...minutes);
  // Number of weeks in the chart, used in its spoken label and in the note below it.
  const count = map.minutesWeeks.length;
  return (
    <Panel title={t('progress.minutesTitle')}>
      <Note>{t('progress.minutesThisWeek', { total: formatInteger(sum(minutes), i18n.language) })}</Note>
      {map.skills.map(({ id, minutesWeek }) => {
        const n = formatInteger(minutesWeek, i18n.language);
        // The text shows n, already formatted for the language; count is a whole number, from
        // which i18next picks the plural form.
        const meaning = t('progress.minutesWeek', { n, count: Math.round(minutesWeek) });
        return (
          <SkillLine key={id} skill={id} meaning={meaning} figure={t('progress.minutesShort', { n })}>
            <View aria-hidden style={styles.bar}>
              <ProgressBar value={minutesWeek / most} height={8} color={skills[id].fg} track={colors.lineSoft} />
            </View>
          </SkillLine>
        );
      })}
      {hasMinutes(map) && (
        <>
          <WeekColumns weeks={map.minutesWeeks} label={t('progress.weeksChartA11y', { count })} />
          <Note>{t('progress.weeksChart', { count })}</Note>
        </>
      )}
    </Panel>
  );
}

const styles = StyleSheet.create({ bar: { flex: 1 } });
