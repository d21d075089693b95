/*
 * Lists the tiers as cards that open their word lists. `TierCards` works out what each tier adds
 * to the one before it, and `TierCard` turns the counts into texts, a bar and a frame that marks
 * the current tier. The same texts go to the card and to the link around it, so that a screen
 * reader gets what is shown.
 */
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { formatInteger } from '@/core/formatters';
import type { VocabProgress, VocabTier } from '@/services/http/vocabulary/vocab.records';
import { Card, Text } from '@/ui';
import { usePalette } from '@/ui/theme';
import { tierName } from '../../kit/meanings';
import { CountLine } from './count-line';
import { ListLink } from './list-link';
import { tierHint } from './texts';
import { TierBar } from './tier-bar';

/**
 * `words` is read as a running total, so a tier's goal is the difference from the tier before.
 * Totals of 500 and 1200 give goals of 500 and 700; the first tier has none before it and
 * subtracts 0. The order of `tiers` therefore matters.
 */
export function TierCards({ progress: { tiers, tier: current } }: { progress: VocabProgress }) {
  return (
    <View style={styles.cards}>
      {tiers.map((tier, index) => (
        <TierCard
          key={tier.id}
          tier={tier}
          index={index}
          current={current}
          goal={tier.words - (tiers[index - 1]?.words ?? 0)}
        />
      ))}
    </View>
  );
}

type TierCardProps = { tier: VocabTier; index: number; current: number; goal: number };

function TierCard({ tier: { id, learned, reviewing, published }, index, current, goal }: TierCardProps) {
  const { t, i18n } = useTranslation();
  const { colors } = usePalette();
  const whole = (value: number) => formatInteger(value, i18n.language);
  const name = tierName(t, id);
  const isCurrent = index === current;
  // Tiers up to the current one count as started even with nothing learned, and a higher one does
  // once a word in it is learned or reviewing. Without published words no tier does, which also
  // keeps the bar from a total of 0.
  const isStarted = (index <= current || learned + reviewing > 0) && published > 0;

  function count() {
    // This has to come first, since `isStarted` is false here too and the last text would then
    // announce 0 published words.
    if (published === 0) return t('vocabProgress.noWords');
    if (isStarted) return t('vocabProgress.count', { learned: whole(learned), total: whole(published) });
    return t('vocabProgress.published', { count: published, formatted: whole(published) });
  }

  const title = t('vocabProgress.tierLabel', { n: index + 1, name });
  const caption = isCurrent
    ? t('vocabProgress.current', { learned: whole(learned), reviewing: whole(reviewing) })
    : tierHint(t, id);
  // A goal of 0 or less gives no line, on the card or in the link's hint.
  const goalLine = goal > 0 ? t('vocabProgress.goal', { count: goal, formatted: whole(goal) }) : undefined;
  // A text added to the card belongs in `lines` too, or a screen reader will miss it. The `tier`
  // parameter is the index from 0, while the title shows it from 1: the card titled 3 opens tier
  // "2".
  return (
    <ListLink
      label={t('vocabProgress.openTier', { name })}
      lines={[title, count(), caption, goalLine]}
      params={{ tier: String(index), name: id }}
    >
      <Card
        tone={isCurrent ? 'surface' : 'soft'}
        style={[styles.card, { borderWidth: isCurrent ? 2 : 1, borderColor: isCurrent ? colors.primary : colors.line }]}
      >
        <CountLine title={title} count={count()} isMuted={!isStarted} />
        {isStarted && <TierBar learned={learned} reviewing={reviewing} total={published} />}
        <Text variant="caption" tone="muted">
          {caption}
        </Text>
        {goalLine && (
          <Text variant="micro" tone="muted">
            {goalLine}
          </Text>
        )}
      </Card>
    </ListLink>
  );
}

const styles = StyleSheet.create({ cards: { gap: 10 }, card: { gap: 8 } });
