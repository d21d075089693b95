/*
 * Shows one scenario or free-talk topic as a pressable card, with a row of floors below it where
 * there are several to choose from. Card and row report through the same callback: the card sends
 * the highest open floor or none, the row the floor that was pressed. The helpers at the end build
 * the lines of text, and an empty string from them means that the line is left out, both on screen
 * and in the spoken label.
 */
import type { TFunction } from 'i18next';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { Pressable } from '@/platform/pressable';
import type { Scenario } from '@/services/http/conversation/scenarios.records';
import { Icon, Text } from '@/ui';
import type { IconName } from '@/ui/icon';
import { radii, usePalette } from '@/ui/theme';
import { floorName, scenarioSummary, scenarioTitle } from '../names';
import { ON_DARK } from '../on-dark';
import { FloorRow } from './floor-row';

/**
 * Keyed by scenario id. An id that isn't listed gets the chat icon, so a new scenario from the
 * gateway needs no change here.
 */
const SCENARIO_ICONS = new Map<string, IconName>([
  ['airport', 'send'],
  ['restaurant', 'utensils'],
  ['hotel', 'bed'],
  ['directions', 'pin'],
  ['cafe_order', 'utensils'],
  ['free_hobbies', 'headphones'],
  ['free_work', 'briefcase'],
  ['free_weekend', 'globe'],
  ['free_food', 'utensils'],
]);

type ScenarioCardProps = {
  scenario: Scenario;
  featured?: boolean;
  /** Without a floor, the gateway chooses. */
  onPress: (floor?: number) => void;
};

/**
 * The cap on the unlocked floor is made in a copy, and everything below uses that copy. With max 4
 * and unlocked 5, the card names floor 4, opens floor 4 and fills the chip of floor 4.
 */
export function ScenarioCard({ scenario, featured = false, onPress }: ScenarioCardProps) {
  const { t } = useTranslation();
  const { name, colors } = usePalette();
  // The gateway counts on past the last floor once that is completed.
  const floors = scenario.floors && {
    ...scenario.floors,
    unlocked: Math.min(scenario.floors.unlocked, scenario.floors.max),
  };
  // Empty on a plain card, so that the spoken label drops it.
  const pick = featured ? t('scenarios.todayPick') : '';
  const title = scenarioTitle(t, scenario.id, scenario);
  const time = timeLine(t, scenario);
  const words = wordNote(t, scenario);
  const floor = floors ? t('scenarios.floorItem', { n: floors.unlocked, name: floorName(t, floors.unlocked) }) : '';
  // With a single floor there is nothing to pick, so its name becomes a caption in the card. The
  // row replaces that caption, never joins it, while the spoken label names the floor in both
  // cases.
  const hasFloorRow = floors !== undefined && floors.max > floors.base;
  const quiet = featured ? 'onDarkMuted' : 'muted';
  const accent = { color: featured ? ON_DARK.accent : colors.primaryInk };
  const frame = featured
    ? { backgroundColor: name === 'dark' ? colors.primarySoft : ON_DARK.ground }
    : { backgroundColor: colors.surface, borderWidth: 1, borderColor: colors.line };

  // The row of floors lies outside the card's pressable, which keeps each chip a button of its
  // own. Pressing the card with base 1 and unlocked 1 sends no floor; with unlocked 2 it sends 2.
  return (
    <View style={styles.scenario}>
      <Pressable
        accessibilityRole="button"
        accessibilityLabel={[pick, title, time, words, floor].filter(Boolean).join('. ')}
        onPress={() => onPress(floors && floors.unlocked > floors.base ? floors.unlocked : undefined)}
        style={({ pressed }) => [styles.card, frame, pressed && styles.pressed]}
      >
        <View style={[styles.tile, { backgroundColor: featured ? colors.primary : colors.primarySoft }]}>
          <Icon
            name={SCENARIO_ICONS.get(scenario.id) ?? 'chat'}
            size={22}
            color={featured ? colors.onPrimary : colors.primaryInk}
          />
        </View>
        <View style={styles.texts}>
          {featured && (
            <Text variant="overline" style={accent}>
              {pick}
            </Text>
          )}
          <Text weight="bold" tone={featured ? 'onDark' : 'ink'}>
            {title}
          </Text>
          <Text variant="caption" tone={quiet}>
            {time}
          </Text>
          {words ? (
            <Text variant="caption" weight="semibold" style={accent}>
              {words}
            </Text>
          ) : null}
          {floor && !hasFloorRow ? (
            <Text variant="caption" tone={quiet}>
              {floor}
            </Text>
          ) : null}
        </View>
        <Icon name="chevronRight" size={20} color={featured ? ON_DARK.muted : colors.faint} />
      </Pressable>
      {hasFloorRow && <FloorRow floors={floors} onPick={onPress} />}
    </View>
  );
}

/**
 * The app's own summary goes before the gateway's. With neither, the time stands alone. The
 * minutes are passed as count, by which i18next picks the plural form.
 */
function timeLine(t: TFunction, scenario: Scenario): string {
  const summary = scenarioSummary(t, scenario.id) || scenario.summary;
  const count = scenario.minutes;
  return summary ? t('scenarios.withTime', { summary, count }) : t('scenarios.minutesOnly', { count });
}

/**
 * Empty for a scenario without a word set. A set without a title is told by its number of words
 * only.
 */
function wordNote(t: TFunction, { vocabSet }: Scenario): string {
  if (!vocabSet) return '';
  const { words: count, title: set } = vocabSet;
  return set ? t('scenarios.usesSet', { count, set }) : t('scenarios.usesWords', { count });
}

const styles = StyleSheet.create({
  scenario: { gap: 2 },
  card: { flexDirection: 'row', alignItems: 'center', gap: 12, padding: 14, borderRadius: radii['2xl'] },
  pressed: { opacity: 0.85 },
  tile: { width: 44, height: 44, alignItems: 'center', justifyContent: 'center', borderRadius: radii.md },
  texts: { flex: 1, gap: 2 },
});
