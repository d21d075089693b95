/*
 * Lets the learner pick one of the `LEARNER_LEVELS` from a list of radio rows, with a note below
 * on what the chosen level leads to. It keeps no state: a press goes up through `onSelect` and
 * shows only once the parent passes the level back as `selected`. The texts are found by keys
 * built from the level, so a new level needs a title, a sub and a note in the translations.
 */
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { Pressable } from '@/platform/pressable';
import { LEARNER_LEVELS, type LearnerLevel } from '@/services/constants';
import { LiveView, Text } from '@/ui';
import { choiceFrame } from '@/ui/forms/choice-frame';
import { spoken } from '@/ui/spoken';
import { radii, usePalette } from '@/ui/theme';

type LevelChoicesProps = {
  /**
   * Null as long as nothing is chosen: no row is marked then, and there is no note. Level 0 is a
   * real choice, so compare with null and don't test for truth.
   */
  selected: LearnerLevel | null;
  onSelect: (level: LearnerLevel) => void;
  /** Whether to say what comes next for the chosen level. */
  nextNote?: boolean;
};

/**
 * `LiveView` stays mounted while only the note inside it comes and goes. The note sits outside the
 * radio group, so the group holds nothing but its choices.
 */
export function LevelChoices({ selected, onSelect, nextNote = true }: LevelChoicesProps) {
  const { t } = useTranslation();
  const { colors } = usePalette();
  return (
    <View style={styles.list}>
      <View accessibilityRole="radiogroup" style={styles.list}>
        {LEARNER_LEVELS.map((level) => (
          <LevelRow key={level} level={level} selected={level === selected} onPress={() => onSelect(level)} />
        ))}
      </View>
      <LiveView>
        {nextNote && selected !== null && (
          <View style={[styles.note, { backgroundColor: colors.primarySoft }]}>
            <Text variant="small">{t(`selfLevel.next.${selected}`)}</Text>
          </View>
        )}
      </LiveView>
    </View>
  );
}

/**
 * The whole row is one radio button to a screen reader, and its label joins title and sub. The
 * number in the badge isn't part of that label.
 */
function LevelRow({ level, selected, onPress }: { level: LearnerLevel; selected: boolean; onPress: () => void }) {
  const { t } = useTranslation();
  const { colors } = usePalette();
  const title = t(`selfLevel.level.${level}.title`);
  const sub = t(`selfLevel.level.${level}.sub`);
  return (
    <Pressable
      accessibilityRole="radio"
      accessibilityState={{ selected }}
      accessibilityLabel={spoken(title, sub)}
      onPress={onPress}
      style={[styles.row, choiceFrame(selected, colors, 1)]}
    >
      <View style={[styles.badge, { backgroundColor: selected ? colors.primary : colors.chip }]}>
        <Text variant="small" weight="bold" tone={selected ? 'onPrimary' : 'soft'}>
          {level}
        </Text>
      </View>
      <View style={styles.texts}>
        <Text weight="bold">{title}</Text>
        <Text variant="small" tone="muted">
          {sub}
        </Text>
      </View>
    </Pressable>
  );
}

/**
 * The badge's radius is half of its 36 points, which makes it a circle. `texts` takes the width
 * that is left, so a long sub wraps beside the badge.
 */
const styles = StyleSheet.create({
  list: { gap: 10 },
  row: {
    minHeight: 72,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 14,
    paddingHorizontal: 14,
    paddingVertical: 12,
    borderRadius: radii.xl,
  },
  badge: { width: 36, height: 36, borderRadius: 18, alignItems: 'center', justifyContent: 'center' },
  texts: { flex: 1, gap: 2 },
  note: { padding: 14, borderRadius: radii.lg },
});
