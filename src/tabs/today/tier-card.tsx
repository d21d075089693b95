/*
 * Shows how many words of a vocabulary tier are learned, as a large number, a bar and a line on
 * the week's minutes. The whole card is one button that leads to the vocabulary progress. Its
 * spoken label and hint are put together from the same formatted strings as the visible texts, so
 * they cannot drift apart.
 */
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { formatInteger } from '@/core/formatters';
import type { TierProgress } from '@/services/http/home/today.records';
import { ProgressBar, Text } from '@/ui';
import { CardButton } from '../links';
import { CardHead } from './card-head';
import { tierName } from './today-tab-steps';
import { useVocabTiers } from './use-vocab-tiers';

export function TierCard({ progress, weekTotal }: { progress: TierProgress; weekTotal: number }) {
  const { t, i18n } = useTranslation();
  const tiers = useVocabTiers();
  const tier = tierName(t, progress.tier, progress, tiers);
  // The published count goes first, and words steps in only where that is null or undefined, so a
  // published 0 stays 0. The bar then gets 0 instead of a division by zero; otherwise 46 learned
  // of 327 fill it to about 0.14.
  const count = progress.published ?? progress.words;
  const learned = formatInteger(progress.learned, i18n.language);
  const total = formatInteger(count, i18n.language);
  const title = t('todayV2.tier.title', { tier });
  // The plain count picks the plural form, and the formatted string is what the learner reads.
  const ofTotal = t(progress.unit === 'lemma' ? 'todayV2.tier.ofLemma' : 'todayV2.tier.ofWord', {
    count,
    formatted: total,
  });
  const week = t('todayV2.tier.week', { count: weekTotal });
  return (
    <CardButton
      href="/vocab/progress"
      label={t('todayV2.tier.a11y', { tier, learned, total })}
      hint={`${learned} ${ofTotal}. ${week}`}
      style={styles.card}
    >
      <CardHead title={title} />
      <View style={styles.count}>
        <Text variant="display" tone="primary" style={styles.number}>
          {learned}
        </Text>
        <Text variant="small" tone="muted" style={styles.total}>
          {ofTotal}
        </Text>
      </View>
      <ProgressBar value={count > 0 ? progress.learned / count : 0} label={title} />
      <Text variant="caption" tone="muted">
        {week}
      </Text>
    </CardButton>
  );
}

const styles = StyleSheet.create({
  card: { gap: 8 },
  count: { flexDirection: 'row', alignItems: 'baseline', gap: 6 },
  number: { fontSize: 34, lineHeight: 38 },
  total: { flex: 1 },
});
