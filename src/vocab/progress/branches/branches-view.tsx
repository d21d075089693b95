/*
 * Loads the learner's branches and the overview of the path side by side, then draws a card for
 * each stage, one for the exam and a link to the extra words. Only the branches decide whether
 * there is something to show; the path merely supplies the stage titles. Coming back to the screen
 * sends the pending reviews first and refreshes the branches after that, so the new counts can
 * include them.
 */
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { formatDecimal, formatInteger } from '@/core/formatters';
import { useAsync, useRefreshOnFocus } from '@/core/use-async';
import { services } from '@/services';
import type { ExamVocabBranch } from '@/services/http/vocabulary/vocab-branches.records';
import { reviewSender } from '@/shell/sender/review-sender';
import { Card, DataPending, Text } from '@/ui';
import { radii, usePalette } from '@/ui/theme';
import { CountLine } from '../tiers/count-line';
import { ListLink } from '../tiers/list-link';
import { BranchRow } from './branch-row';
import { groupByStage, percentOf, type StageGroup } from './groups';

/** The learner's words by the stage of the path that teaches them, for their exam, and beside the path. */
export function VocabBranchesView() {
  // The two loads are independent, so a slow or failed path overview does not hold back the cards.
  const { t } = useTranslation();
  const branches = useAsync(() => services.vocabBranches.get());
  const path = useAsync(() => services.path.overview());
  // The first time, the screen has waited for the answers that were on their way before it drew this.
  useRefreshOnFocus(() => void reviewSender.sendFirst().then(branches.refresh));

  // Draws nothing while loading, but a failure gets its own message here.
  if (branches.status === 'loading') return null;
  if (branches.status === 'error') return <DataPending load={branches} failedText={t('vocabProgress.loadFailed')} />;
  const { core, exam, extension } = branches.data;
  // Until the path is ready, or if it failed, there are no stages to search, and the cards fall
  // back to the stage ids as titles.
  const stages = path.status === 'ready' ? path.data.stages : [];
  // A null stage gets the general title for core words. For a stage id, the path's title is used
  // if the stage is found there, and the id itself if not.
  const titleOf = (stage: string | null) =>
    stage === null ? t('vocabProgress.branches.coreTitle') : (stages.find(({ id }) => id === stage)?.title ?? stage);

  // The exam card needs at least one row, and the extra words show only once at least one of them
  // is learned.
  return (
    <View style={styles.parts}>
      {groupByStage(core).map((group) => (
        <StageCard key={group.stage ?? ''} title={titleOf(group.stage)} group={group} />
      ))}
      {exam.length > 0 && <ExamCard rows={exam} />}
      {extension && extension.learned > 0 && <ExtraWords {...extension} />}
    </View>
  );
}

/**
 * Shows the sums of a stage above its branches. The figures come from the group, so they cover
 * exactly the rows listed below them.
 */
function StageCard({ title, group: { tiers, learned, total } }: { title: string; group: StageGroup }) {
  const { t, i18n } = useTranslation();
  const whole = (value: number) => formatInteger(value, i18n.language);
  // The share is rounded down and capped: 7 of 9 gives 77, 12 of 10 gives 100, and a total of 0
  // gives 0. A stage therefore reads 100 only when learned has reached the total.
  const figures = { learned: whole(learned), total: whole(total), percent: whole(percentOf(learned, total)) };
  return (
    <Card style={styles.card}>
      <View style={styles.head}>
        <Text variant="overline" tone="primary" style={styles.title}>
          {title}
        </Text>
        <Text variant="caption" tone="muted" style={styles.figures}>
          {t('vocabProgress.branches.stageCount', figures)}
        </Text>
      </View>
      {tiers.map((row) => (
        <BranchRow key={row.tier} row={row} />
      ))}
    </Card>
  );
}

function ExamCard({ rows }: { rows: readonly ExamVocabBranch[] }) {
  const { t, i18n } = useTranslation();
  // The range needs both ends; if either is null the row gets no caption. The test is against
  // null, so an end of 0 is still shown.
  const scaleOf = ({ scaleFrom, scaleTo }: ExamVocabBranch) =>
    scaleFrom === null || scaleTo === null
      ? undefined
      : t('vocabProgress.branches.scale', {
          from: formatDecimal(scaleFrom, i18n.language),
          to: formatDecimal(scaleTo, i18n.language),
        });
  // The key joins the tier with the topics, which keeps rows of the same tier apart when their
  // topics differ.
  return (
    <Card tone="primarySoft" style={styles.card}>
      <View>
        <Text variant="overline" tone="primary">
          {t('vocabProgress.branches.examTitle')}
        </Text>
        <Text variant="caption" tone="muted">
          {t('vocabProgress.branches.examHint')}
        </Text>
      </View>
      {rows.map((row) => (
        <BranchRow key={[row.tier, ...row.topics].join(' ')} row={row} caption={scaleOf(row)} />
      ))}
    </Card>
  );
}

/**
 * Links to the words beside the path by the ext parameter instead of a tier. It has no bar, only
 * the count, and the dashed border sets it off from the cards.
 */
function ExtraWords({ learned, total }: { learned: number; total: number }) {
  const { t, i18n } = useTranslation();
  const { colors } = usePalette();
  const figures = { learned: formatInteger(learned, i18n.language), total: formatInteger(total, i18n.language) };
  return (
    <ListLink
      label={t('vocabProgress.branches.extensionA11y', figures)}
      lines={[t('vocabProgress.count', figures), t('vocabProgress.branches.extensionHint')]}
      params={{ ext: '1' }}
      style={[styles.extra, { borderColor: colors.line }]}
    >
      <CountLine title={t('vocabProgress.branches.extension')} count={t('vocabProgress.count', figures)} />
      <Text variant="caption" tone="muted">
        {t('vocabProgress.branches.extensionHint')}
      </Text>
    </ListLink>
  );
}

/**
 * Tabular digits have equal widths, so the figures of different stages line up.
 */
const styles = StyleSheet.create({
  parts: { gap: 14 },
  card: { gap: 10 },
  head: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'baseline', columnGap: 12 },
  title: { flexGrow: 1, flexShrink: 1 },
  figures: { fontVariant: ['tabular-nums'] },
  extra: { gap: 6, padding: 16, borderWidth: 1, borderStyle: 'dashed', borderRadius: radii['2xl'] },
});
