/*
 * Holds the cards and captions from which the result screens are put together. Skill and
 * vocabulary cards both go through `MeasureCard`, which handles the look, the spoken label and the
 * case of a missing value, while they add what stands below the value. All of them only draw what
 * they are given; the one thing read from outside is the data source, for the note on sample data.
 */
import type { ReactNode } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { appConfig } from '@/core/app-config';
import { formatInteger } from '@/core/formatters';
import { readAsOne } from '@/platform/accessibility/read-as-one';
import { CEFR_LEVELS, type CefrLevel } from '@/services';
import type { PlacementOutcome } from '@/services/http/placement/placement.records';
import { Card, Icon, Steps, Text } from '@/ui';
import type { IconName } from '@/ui/icon';
import { usePalette } from '@/ui/theme';
import { NumberedCard } from '../numbered-card';

/** Two cards to a line. */
export const CardGrid = ({ children }: { children: ReactNode }) => <View style={styles.grid}>{children}</View>;

type SkillCardProps = {
  icon: IconName;
  skill: string;
  level: CefrLevel | null;
  /** The skill's own colour, where four of them stand together. */
  color?: string;
};

/**
 * Null means not measured: the card says so and leaves out the steps. Otherwise the level's place
 * in `CEFR_LEVELS` plus one is filled, so the lowest level shows one step and not none. Without a
 * colour the card explains the scale itself; coloured cards stand in a group and leave that out.
 */
export function SkillCard({ icon, skill, level, color }: SkillCardProps) {
  const { t } = useTranslation();
  return (
    <MeasureCard icon={icon} title={skill} value={level} color={color}>
      {level && (
        <Steps decorative gap={3} total={CEFR_LEVELS.length} done={CEFR_LEVELS.indexOf(level) + 1} color={color} />
      )}
      {color === undefined && <Caption>{t('placementV2.result.scale')}</Caption>}
    </MeasureCard>
  );
}

export function VocabCard({ value }: { value: number | null }) {
  const { t, i18n } = useTranslation();
  // Only null counts as not measured. An estimate of 0 is still formatted and shown with its
  // caption.
  const words =
    value === null ? null : t('placementV2.result.vocabValue', { value: formatInteger(value, i18n.language) });
  return (
    <MeasureCard icon="globe" title={t('placementV2.result.vocab')} value={words}>
      {words && <Caption>{t('placementV2.result.estimate')}</Caption>}
    </MeasureCard>
  );
}

export function GoalsCard({ goals }: { goals: PlacementOutcome['goals'] }) {
  const { t } = useTranslation();
  // Comes after the hook, since React needs the same hooks in each render, even if the goals go
  // from none to some.
  if (goals.length === 0) return null;
  return (
    <NumberedCard
      title={t('placementV2.result.goalsTitle', { count: goals.length })}
      rows={goals.map((goal) => ({ text: t(`placementV2.goals.${goal}`) }))}
    />
  );
}

export function NoCertificateNote() {
  const { t } = useTranslation();
  const note = t('placementV2.result.note');
  return <Caption>{appConfig.dataSource === 'mock' ? `${note} ${t('placementV2.result.sample')}` : note}</Caption>;
}

/**
 * Takes a single string, so callers join several sentences into one before they pass them.
 */
export function Caption({ children }: { children: string }) {
  return (
    <Text variant="caption" tone="muted">
      {children}
    </Text>
  );
}

/** Where the learner begins: on which track, or in which stage of the path. */
export function StartCard({ caption, line, body }: { caption: string; line: string; body: string }) {
  // An empty `body` is left out altogether, so that no blank line adds to the card's height.
  return (
    <Card tone="primarySoft" style={styles.start}>
      <Text variant="overline" tone="primary">
        {caption}
      </Text>
      <Text variant="lead" weight="bold">
        {line}
      </Text>
      {body ? (
        <Text variant="small" tone="soft">
          {body}
        </Text>
      ) : null}
    </Card>
  );
}

type MeasureCardProps = { icon: IconName; title: string; value: string | null; color?: string; children: ReactNode };

function MeasureCard({ icon, title, value, color, children }: MeasureCardProps) {
  const { t } = useTranslation();
  const { colors } = usePalette();
  // The same words are displayed and put into the spoken label, so a missing value is announced as
  // not measured too.
  const shown = value ?? t('placementV2.result.notMeasured');
  return (
    <Card
      {...readAsOne(t('placementV2.result.skill', { skill: title, level: shown }))}
      padding={14}
      style={[styles.measure, color !== undefined && { borderTopWidth: 4, borderTopColor: color }]}
    >
      <View style={styles.head}>
        <Icon name={icon} size={16} color={color ?? colors.muted} />
        <Text variant="micro" weight="bold" tone="muted" style={styles.title}>
          {title}
        </Text>
      </View>
      {value === null ? (
        <Text variant="small" tone="muted">
          {shown}
        </Text>
      ) : (
        <Text variant="h2" style={{ color: color ?? colors.primaryInk }}>
          {value}
        </Text>
      )}
      {children}
    </Card>
  );
}

/**
 * Two cards of 40% and the gap fit on a line, but a third would bring it to 120% and wraps.
 * Growing fills the rest, so a card left alone on the last line takes its full width.
 */
const styles = StyleSheet.create({
  grid: { flexDirection: 'row', flexWrap: 'wrap', gap: 10 },
  measure: { flexGrow: 1, flexBasis: '40%', gap: 6 },
  head: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  title: { flexShrink: 1, textTransform: 'uppercase' },
  start: { gap: 4 },
});
