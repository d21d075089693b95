/*
 * Builds the top of the page from the plan: a chip for the target language, the greeting with the
 * page title, and a chip for the minutes left. The track decides the layout, as the foundation
 * track puts the minutes beside the language and the others put them beside the title. The
 * language chip is a button that leads to the languages screen and looks up its flag in the
 * content store, whereas the minutes chip is only text. Both take their frame from useChipStyle.
 */
import { useRouter } from 'expo-router';
import { useTranslation } from 'react-i18next';
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import { targetName } from '@/core/i18n/lookup';
import { Pressable } from '@/platform/pressable';
import type { TodayPlan } from '@/services/http/home/today.records';
import { useContent } from '@/shell/content/content-store';
import { LangFlag } from '@/shell/languages/lang-flag';
import { capitalize } from '@/shell/languages/language-names';
import { Icon, Text } from '@/ui';
import { radii, touch, usePalette } from '@/ui/theme';

/** The head of the page: the language, the learner's name, and the speaking minutes that are left. */
export function Greeting({ plan: { name, target, track, minutesLeft } }: { plan: TodayPlan }) {
  const { t } = useTranslation();
  // With text enlarged beyond 1.2 times, title and minutes stand one below the other; at exactly
  // 1.2 they still share a row.
  const isStacked = useWindowDimensions().fontScale > 1.2;
  const isFoundation = track === 'foundation';
  // Compared with undefined, so that 0 minutes left still gets its chip. The element is made once
  // and placed in one of the two rows below, never in both.
  const minutes = minutesLeft !== undefined && <MinutesChip minutes={minutesLeft} />;
  // The foundation track keeps the first row even without a target, because its minutes have no
  // other place.
  return (
    <>
      {(target !== undefined || isFoundation) && (
        <View style={styles.row}>
          {target !== undefined && <TargetChip target={target} />}
          {isFoundation && minutes}
        </View>
      )}
      <View style={isStacked ? styles.stack : styles.row}>
        <View style={styles.title}>
          <Text variant="small" tone="muted">
            {isFoundation
              ? t('todayV2.greetingTrack', { name, track: t('todayV2.track.foundation') })
              : t('today.greeting', { name })}
          </Text>
          <Text variant="title" accessibilityRole="header">
            {t('tabs.today')}
          </Text>
        </View>
        {!isFoundation && minutes}
      </View>
    </>
  );
}

/**
 * It reads the palette through a hook, so it must itself be called as one: on each render of a
 * component and under no condition.
 */
function useChipStyle() {
  const { colors } = usePalette();
  return [styles.chip, { backgroundColor: colors.surface, borderColor: colors.line }];
}

function TargetChip({ target }: { target: string }) {
  const { t, i18n } = useTranslation();
  const { colors } = usePalette();
  const router = useRouter();
  const chip = useChipStyle();
  const content = useContent();
  const pack = content.status === 'ready' ? content.data.pack : undefined;
  // The loaded pack may belong to another language than the plan, and its flag would then be the
  // wrong one. Until the two match, the chip shows the language's code instead, such as YUE for
  // "yue".
  const flag = pack?.target === target ? pack.flag : undefined;
  const language = targetName(t, target);
  // The accessibility label speaks for the whole button, which is why the bare code inside is
  // hidden from screen readers.
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={t('todayV2.targetA11y', { language })}
      onPress={() => router.navigate('/me/languages')}
      style={({ pressed }) => [chip, pressed && styles.pressed]}
    >
      {flag ? (
        <LangFlag flag={flag} width={20} round />
      ) : (
        <Text aria-hidden variant="small" weight="bold" tone="primary">
          {target.toUpperCase()}
        </Text>
      )}
      <Text variant="small" weight="bold" style={styles.label}>
        {capitalize(language, i18n.language)}
      </Text>
      <View style={styles.down}>
        <Icon name="chevronRight" size={16} color={colors.muted} />
      </View>
    </Pressable>
  );
}

function MinutesChip({ minutes }: { minutes: number }) {
  const { t } = useTranslation();
  const { colors } = usePalette();
  return (
    <View style={useChipStyle()}>
      <Icon name="clock" size={18} color={colors.primary} />
      <Text variant="small" weight="semibold" style={styles.label}>
        {t('today.minutesLeft', { count: minutes })}
      </Text>
    </View>
  );
}

/**
 * Chips are at most as wide as their row and their labels may shrink, so a long language name
 * wraps inside the border. The arrow is a right chevron turned by 90 degrees, so it points down.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', justifyContent: 'space-between', gap: 8 },
  stack: { alignItems: 'flex-start', gap: 8 },
  title: { maxWidth: '100%' },
  chip: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    maxWidth: '100%',
    minHeight: touch.min,
    paddingHorizontal: 14,
    borderWidth: 1,
    borderRadius: radii.pill,
  },
  pressed: { opacity: 0.85 },
  label: { flexShrink: 1 },
  down: { transform: [{ rotate: '90deg' }] },
});
