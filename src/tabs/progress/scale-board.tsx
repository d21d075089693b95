/*
 * Draws the learner's scores: the overall one with its change and trend, then a line for each
 * skill. The figures are derived from the map by the progress model on each render, and nothing is
 * stored here. The trend and the bars of the skills share one range, so a position means the same
 * score in each of them. Skills without a usable score follow the scored ones and give the reason
 * in words.
 */
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { formatAmount, toTenths } from '@/core/formatters';
import type { SkillMap } from '@/services/http/home/micro-skills.records';
import type { ScaleScore } from '@/services/http/path/path-shared.records';
import { ScaleBadge, Text } from '@/ui';
import { usePalette } from '@/ui/theme';
import { RangeBar } from './charts/range-bar';
import { TrendChart } from './charts/trend-chart';
import { Note, Panel } from './panel';
import { lowestCefr, overallDelta, overallPoints, scoreDomain, splitScored } from './progress-model';
import { SkillLine } from './skill-line';

export function ScaleBoard({ map }: { map: SkillMap }) {
  const { t, i18n } = useTranslation();
  const palette = usePalette();
  const exam = map.exam?.name ?? '';
  // Null while the overall score is not ready. The trend and the range bars then drop out, but the
  // skill lines keep their figures.
  const range = scoreDomain(map);
  const points = overallPoints(map);
  const delta = overallDelta(map);
  const { scored, pending } = splitScored(map);
  // An empty string when some skill has no level, and the closing note then leaves out the
  // sentence about the overall level.
  const level = lowestCefr(map);

  const written = (value: number) => formatAmount(value, i18n.language);
  // Serves both as the text of the badge and as what a screen reader hears on a skill line. A
  // score that is not ready never shows its numbers. The trim removes the space an empty exam name
  // can leave at an end.
  const scoreText = ({ notReady, value, lo, hi }: ScaleScore) =>
    notReady
      ? t('progress.score.notReady')
      : t('progress.score.value', { exam, value: written(value), lo: written(lo), hi: written(hi) }).trim();

  return (
    <Panel title={t('progress.scoreboard')}>
      <Text variant="caption" weight="semibold" tone="soft">
        {/* Without an exam its brackets would stand empty. */}
        {t('progress.overallTitle', { exam }).replace(' ()', '')}
      </Text>
      {map.overall ? (
        <View style={styles.overall}>
          <ScaleBadge score={map.overall} text={scoreText(map.overall)} />
          {delta && <Delta diff={toTenths(delta.diff)} weeks={delta.weeks} />}
        </View>
      ) : (
        <Note>{t('progress.overallNone')}</Note>
      )}
      {range && points.length > 0 && (
        <TrendChart points={points} range={range} label={t('progress.trendA11y', { count: points.length })} />
      )}
      {scored.map(({ id, score }) => (
        <SkillLine key={id} skill={id} meaning={scoreText(score)} figure={written(score.value)}>
          {range && <RangeBar score={score} range={range} color={palette.skills[id].fg} />}
        </SkillLine>
      ))}
      {pending.map(({ id, score }) => {
        // A pending skill either has a score that is not ready or has none at all, and each case
        // has its own text. The line reads it aloud as well as drawing it, so the two agree.
        const reason = score ? scoreText(score) : t('progress.pendingItems');
        return (
          <SkillLine key={id} skill={id} meaning={reason}>
            <View style={styles.reason}>
              <Note>{reason}</Note>
            </View>
          </SkillLine>
        );
      })}
      <Note>
        {level ? `${t('progress.scaleNote')} ${t('progress.cefrOverall', { level })}` : t('progress.scaleNote')}
      </Note>
    </Panel>
  );
}

/**
 * Expects a difference already rounded to tenths, so that the sign fits the figure shown: 0.04
 * arrives as 0 and gets no plus. A plus is added by hand, while a minus comes with the number. No
 * change counts as good and takes the `ok` tone.
 */
function Delta({ diff, weeks }: { diff: number; weeks: number }) {
  const { t, i18n } = useTranslation();
  return (
    <Text variant="caption" weight="bold" tone={diff >= 0 ? 'ok' : 'danger'}>
      {t('progress.delta', { count: weeks, diff: (diff > 0 ? '+' : '') + formatAmount(diff, i18n.language) })}
    </Text>
  );
}

const styles = StyleSheet.create({
  overall: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: 8 },
  reason: { flex: 1 },
});
