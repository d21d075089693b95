/*
 * Shows a learner what the foundation course offers: four features, a daily amount and a time
 * span, with one button that moves onboarding on. The word count comes from the content pack when
 * that is ready and from a constant until then, so the screen never waits for it. The other
 * figures are constants that go into the translated texts.
 */
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { formatInteger } from '@/core/formatters';
import { targetName } from '@/core/i18n/lookup';
import { Button, Card, Icon, PageTitle, Screen, Text } from '@/ui';
import type { IconName } from '@/ui/icon';
import { usePalette } from '@/ui/theme';
import { useGuide } from '@/voice/guide/use-guide';
import { useContent } from '../content/content-store';
import { useContinue } from './use-continue';

/**
 * Shown while the pack is loading, when it failed, or when it names no tiers.
 */
const FIRST_TIER_WORDS = 250;
const MINUTES_A_DAY = 15;
/**
 * Goes in as `count`, the option by which i18next picks the plural form.
 */
const NEW_WORDS_A_DAY = 8;
const WEEKS = 5;

/**
 * Each id is also the stem of two translation keys: 'f1' leads to `foundation.f1Title` and
 * `foundation.f1Body`. A new feature needs both texts and a place in the union.
 */
const FEATURES: readonly { id: 'f1' | 'f2' | 'f3' | 'f4'; icon: IconName }[] = [
  { id: 'f1', icon: 'headphones' },
  { id: 'f2', icon: 'mic' },
  { id: 'f3', icon: 'chat' },
  { id: 'f4', icon: 'clock' },
];

export function FoundationWelcomeScreen() {
  const { t, i18n } = useTranslation();
  useGuide('foundationWelcome');
  // The button is disabled while `isFinishing` holds, so a second press can't continue twice in
  // that time.
  const { continueFrom, isFinishing } = useContinue();
  // After a restart in the middle of onboarding nothing else has asked for the pack yet.
  const content = useContent();
  // Every status other than 'ready' is treated alike: no pack, and no error on this screen.
  const pack = content.status === 'ready' ? content.data.pack : undefined;
  // Only a missing value falls back. A first tier of 300 words shows 300, no tiers show 250, and a
  // tier of 0 words would show 0.
  const words = pack?.vocabTiers?.[0]?.words ?? FIRST_TIER_WORDS;
  return (
    <Screen
      footer={
        <Button label={t('foundation.continue')} disabled={isFinishing} onPress={() => continueFrom('foundation')} />
      }
    >
      <Text variant="overline" tone="muted">
        {t('foundation.kicker', { target: targetName(t) })}
      </Text>
      <PageTitle
        gap={8}
        title={t('foundation.title')}
        sub={t('foundation.body', { words: formatInteger(words, i18n.language) })}
      />
      <Card style={styles.features}>
        {FEATURES.map(({ id, icon }) => (
          <Feature key={id} icon={icon} title={t(`foundation.${id}Title`)} line={t(`foundation.${id}Body`)} />
        ))}
      </Card>
      <View style={styles.figures}>
        <Figure
          label={t('foundation.dailyLabel')}
          value={t('foundation.dailyValue', { minutes: MINUTES_A_DAY })}
          sub={t('foundation.dailySub', { count: NEW_WORDS_A_DAY })}
        />
        <Figure
          label={t('foundation.upLabel')}
          value={t('foundation.upValue', { weeks: WEEKS })}
          sub={t('foundation.upSub')}
        />
      </View>
      <Text variant="caption" tone="muted">
        {t('foundation.note')}
      </Text>
    </Screen>
  );
}

/**
 * One row of the feature card. Its colours come from the palette at render time, so they can't
 * move into the static styles below.
 */
function Feature({ icon, title, line }: { icon: IconName; title: string; line: string }) {
  const { colors } = usePalette();
  return (
    <View style={styles.feature}>
      <View style={[styles.badge, { backgroundColor: colors.primarySoft }]}>
        <Icon name={icon} size={20} color={colors.primary} />
      </View>
      <View style={styles.texts}>
        <Text weight="bold">{title}</Text>
        <Text variant="small" tone="muted">
          {line}
        </Text>
      </View>
    </View>
  );
}

/**
 * One of the two cards with a number. It gets texts that are already translated and formatted.
 */
function Figure({ label, value, sub }: { label: string; value: string; sub: string }) {
  return (
    <Card style={styles.figure}>
      <Text variant="overline" tone="muted">
        {label}
      </Text>
      <Text variant="lead" weight="bold">
        {value}
      </Text>
      <Text variant="small" tone="muted">
        {sub}
      </Text>
    </Card>
  );
}

/**
 * The badge's radius is half its side, which makes it a circle. Two figures need 140 + 10 + 140 =
 * 290 points to stand side by side; in a narrower row the second wraps below, and `flexGrow` lets
 * each fill its line.
 */
const styles = StyleSheet.create({
  features: { gap: 16 },
  feature: { flexDirection: 'row', gap: 12 },
  badge: { width: 40, height: 40, borderRadius: 20, alignItems: 'center', justifyContent: 'center' },
  texts: { flex: 1, gap: 2 },
  figures: { flexDirection: 'row', flexWrap: 'wrap', gap: 10 },
  figure: { flexGrow: 1, flexBasis: 140, minWidth: 140, gap: 4 },
});
