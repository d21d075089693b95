/*
 * Draws the blocks of a lesson's summary: the note while saving, the cards of words and the
 * progress in a tier. They keep no lesson data themselves; words and counts come in as props, and
 * practising an unclear word is a plain navigation. Words carry the target language, unlike the
 * translated titles around them.
 */
import { router } from 'expo-router';
import type { ReactNode } from 'react';
import { useTranslation } from 'react-i18next';
import { ActivityIndicator, StyleSheet, View } from 'react-native';
import { useTarget } from '@/core/target';
import type { VocabTier, VocabWord } from '@/services/http/vocabulary/vocab.records';
import { Button, Card, LiveView, ProgressBar, Text } from '@/ui';
import { radii, usePalette } from '@/ui/theme';
import { tierName } from '../../kit/meanings';
import { practiceHref } from '../lesson-store';

/**
 * The spinner is hidden from screen readers, so the live view has only its text to announce.
 */
export function Saving() {
  const { t } = useTranslation();
  const { colors } = usePalette();
  return (
    <LiveView style={styles.row}>
      <ActivityIndicator aria-hidden color={colors.primary} />
      <Text variant="small" tone="muted" style={styles.wide}>
        {t('vocab.summary.saving')}
      </Text>
    </LiveView>
  );
}

type WordsCardProps = { title: string; words: readonly VocabWord[]; tone?: 'ok' | 'soft'; children?: ReactNode };

/**
 * The tone colours the chip and its text together. Children follow the chips inside the same card,
 * as the note on the next review does.
 */
export function WordsCard({ title, words, tone = 'soft', children }: WordsCardProps) {
  const { colors } = usePalette();
  const [target] = useTarget();
  return (
    <Card style={styles.card}>
      <Text weight="bold">{title}</Text>
      <View style={styles.chips}>
        {words.map(({ id, text }) => (
          <View key={id} style={[styles.chip, { backgroundColor: tone === 'ok' ? colors.okBg : colors.chip }]}>
            <Text variant="small" weight="semibold" tone={tone} language={target}>
              {text}
            </Text>
          </View>
        ))}
      </View>
      {children}
    </Card>
  );
}

/**
 * Every button here has the same label, so the word is added as its accessibility hint to tell
 * them apart. The practice opens for the word's id, and a clear take recorded there removes the
 * word from this list.
 */
export function UnclearCard({ words }: { words: readonly VocabWord[] }) {
  const { t } = useTranslation();
  const [target] = useTarget();
  return (
    <Card style={styles.card}>
      <Text weight="bold">{t('vocab.summary.notClear')}</Text>
      {words.map(({ id, text }) => (
        <View key={id} style={styles.unclear}>
          <Text weight="semibold" language={target} style={styles.wide}>
            {text}
          </Text>
          <Button
            variant="secondary"
            size="xs"
            fullWidth={false}
            label={t('vocab.summary.practice')}
            accessibilityHint={text}
            onPress={() => router.navigate(practiceHref(id))}
          />
        </View>
      ))}
    </Card>
  );
}

/**
 * The bar's value is kept between 0 and 1 for counts of zero or more: 30 of 40 gives 0.75, and 45
 * of 40 is held at 1. An empty tier divides by 1 instead of 0, so 0 of 0 gives 0 and not NaN.
 */
export function TierLine({ tier: { id, learned, words } }: { tier: VocabTier }) {
  const { t } = useTranslation();
  // The same sentence is shown as text and used as the bar's label.
  const line = t('vocab.summary.tier', { tier: tierName(t, id), learned, words });
  return (
    <View style={styles.card}>
      <Text variant="small" weight="semibold" tone="soft">
        {line}
      </Text>
      <ProgressBar label={line} value={Math.min(1, learned / Math.max(1, words))} />
    </View>
  );
}

/**
 * Chips wrap onto new lines, and maxWidth stops a long expression from growing wider than its
 * card.
 */
const styles = StyleSheet.create({
  card: { gap: 10 },
  row: { flexDirection: 'row', alignItems: 'center', gap: 10 },
  unclear: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: 10 },
  wide: { flexGrow: 1, flexShrink: 1 },
  chips: { flexDirection: 'row', flexWrap: 'wrap', gap: 8 },
  chip: { maxWidth: '100%', paddingHorizontal: 12, paddingVertical: 6, borderRadius: radii.pill },
});
