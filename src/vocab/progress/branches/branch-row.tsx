/*
 * Draws one branch of the vocabulary as a link to the word list of its tier, with its learned
 * count, a bar and an optional caption. The same count and caption go to the link's label lines
 * and to the visible row, so what is spoken and what is shown agree.
 */
import { useTranslation } from 'react-i18next';
import { StyleSheet } from 'react-native';
import { formatInteger } from '@/core/formatters';
import type { VocabBranch } from '@/services/http/vocabulary/vocab-branches.records';
import { Text } from '@/ui';
import { touch } from '@/ui/theme';
import { CountLine } from '../tiers/count-line';
import { ListLink } from '../tiers/list-link';
import { TierBar } from '../tiers/tier-bar';

type BranchRowProps = { row: VocabBranch; caption?: string };

export function BranchRow({ row: { tier, title, learned, total }, caption }: BranchRowProps) {
  const { t, i18n } = useTranslation();
  const whole = (value: number) => formatInteger(value, i18n.language);
  // A branch with a total of 0 says that it has no words instead of "0 of 0"; its line is then
  // muted and its bar left out.
  const count =
    total === 0
      ? t('vocabProgress.noWords')
      : t('vocabProgress.count', { learned: whole(learned), total: whole(total) });
  return (
    <ListLink
      label={t('vocabProgress.branches.openTier', { name: title })}
      lines={[count, caption]}
      params={{ tier: String(tier) }}
      style={styles.row}
    >
      <CountLine title={title} weight="semibold" count={count} isMuted={total === 0} />
      {total > 0 && <TierBar learned={learned} reviewing={0} total={total} />}
      {caption ? (
        <Text variant="caption" tone="muted">
          {caption}
        </Text>
      ) : null}
    </ListLink>
  );
}

const styles = StyleSheet.create({ row: { minHeight: touch.min, justifyContent: 'center', gap: 6 } });
