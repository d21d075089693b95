/*
 * Draws the parts of a unit's result from a finished UnitSummary: the medal with its figures, the
 * trained skills, and what comes next. No part loads or stores anything; shares are turned into
 * percentages and missing values into words here.
 */
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { IconTile, Medal, MicroSkillRow, PathCard, StatTile, Text } from '@/ui';
import { finalCheckCaption } from '../map/lane/checkpoints';
import { RuledCard } from '../parts/ruled-card';
import { Section } from '../parts/section';
import type { UnitSummary } from './unit-summary';

/**
 * A null score means that there is none and shows the noScore text, whereas 0 shows as 0 percent.
 * A score of 0.754 becomes 75. With solidCount null the label still needs a number to choose its
 * plural form, so it gets 0.
 */
export function ResultHead({ title, summary }: { title: string; summary: UnitSummary }) {
  const { t } = useTranslation();
  const { allDone, blocksDone: done, blocksTotal: total, score, solidCount } = summary;
  return (
    <>
      <View style={styles.head}>
        <Medal done={allDone} />
        <Text variant="h2" accessibilityRole="header" style={styles.centred}>
          {t(allDone ? 'unitResult.titleDone' : 'unitResult.titlePartial', { title })}
        </Text>
        <Text variant="small" tone="muted" style={styles.centred}>
          {t('unitResult.subtitle', { done, count: total, minutes: t('units.minutes', { count: summary.minutes }) })}
        </Text>
      </View>
      <View style={styles.figures}>
        <StatTile value={t('unitResult.fraction', { done, total })} label={t('unitResult.statBlocks')} />
        <StatTile
          value={score === null ? t('unitResult.noScore') : t('unitResult.percent', { value: Math.round(score * 100) })}
          label={t('unitResult.statScore')}
        />
        <StatTile
          value={solidCount === null ? t('unitResult.noScore') : String(solidCount)}
          label={t('unitResult.statSolid', { count: solidCount ?? 0 })}
        />
      </View>
    </>
  );
}

/**
 * Without skills the whole section goes, so that no heading stands over an empty card. The caption
 * shows mastery in percent, 0.9 as 90, while the row itself gets the plain share.
 */
export function TrainedSkills({ micro }: Pick<UnitSummary, 'micro'>) {
  const { t } = useTranslation();
  if (micro.length === 0) return null;
  return (
    <View style={styles.group}>
      <Section title={t('unitResult.microTitle')} />
      <RuledCard>
        {micro.map(({ id, title, status, mastery, blocks }) => (
          <MicroSkillRow
            key={id}
            title={title}
            status={status}
            statusLabel={t(`ui.microStatus.${status}`)}
            mastery={mastery}
            caption={t('unitResult.microCaption', { count: blocks, mastery: Math.round(mastery * 100) })}
          />
        ))}
      </RuledCard>
    </View>
  );
}

/**
 * The heading is the next unit's title, else the final check if one is ahead, else the text for
 * nothing next.
 */
export function NextSession({ summary: { next, stageCheck, weakest, reviews } }: { summary: UnitSummary }) {
  const { t } = useTranslation();
  // Parts that don't apply come out as undefined, null or false and are filtered away, so the
  // order here is the order on screen. With 0 reviews that line is dropped. The text of a line is
  // also its key, so no two may be equal.
  const lines = [
    next?.topic,
    stageCheck && finalCheckCaption(t, stageCheck),
    weakest && t('unitResult.weakest', { title: weakest }),
    reviews !== 0 && t('unitResult.reviews', { count: reviews }),
  ].filter(Boolean);
  return (
    <View style={styles.group}>
      <Section title={t('unitResult.nextTitle')} />
      <PathCard style={styles.next}>
        <View style={styles.texts}>
          <Text variant="bodyS" weight="bold">
            {next?.title ?? t(stageCheck ? 'path.finalCheck' : 'unitResult.nextNone')}
          </Text>
          {lines.map((line) => (
            <Text key={String(line)} variant="caption" tone="muted">
              {line}
            </Text>
          ))}
        </View>
        <IconTile icon="flag" size={36} />
      </PathCard>
    </View>
  );
}

/**
 * flex with minWidth 0 lets long texts wrap beside the icon instead of pushing it out of the card.
 */
const styles = StyleSheet.create({
  head: { gap: 6 },
  centred: { textAlign: 'center' },
  figures: { flexDirection: 'row', gap: 8 },
  group: { gap: 8 },
  next: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  texts: { flex: 1, minWidth: 0, gap: 1 },
});
