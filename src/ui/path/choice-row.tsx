/*
 * Renders one choice as a row with the radio role: an optional icon tile, the title with its
 * badge, a caption and the radio mark at the end. It keeps no state: the caller passes `selected`
 * and changes it in `onPress`, so it is up to the caller that one row at a time is selected. The
 * frame, tile, badge, caption and mark all read that same flag.
 */
import { StyleSheet, View } from 'react-native';
import { Pressable } from '@/platform/pressable';
import { choiceFrame } from '../forms/choice-frame';
import { Icon, type IconName } from '../icon';
import { RadioMark } from '../inside/radio-mark';
import { spoken } from '../spoken';
import { Text } from '../text';
import { radii, touch, usePalette } from '../theme';
import { PathPill } from './path-pill';

type ChoiceRowProps = {
  title: string;
  caption?: string;
  selected: boolean;
  onPress: () => void;
  badge?: string;
  icon?: IconName;
  disabled?: boolean;
};

/** One option of a list, which stands in a view with the role "radiogroup". */
export function ChoiceRow({ title, caption, selected, onPress, badge, icon, disabled = false }: ChoiceRowProps) {
  const { colors } = usePalette();
  // A press on the row that is already selected calls `onPress` again, because nothing but
  // `disabled` holds it back. The caller's handler has to bear the repeat.
  return (
    <Pressable
      accessibilityRole="radio"
      accessibilityLabel={spoken(title, caption)}
      accessibilityState={{ selected, checked: selected, disabled }}
      disabled={disabled}
      onPress={() => onPress()}
      style={({ pressed }) => [
        styles.row,
        choiceFrame(selected, colors, 1),
        { opacity: disabled ? 0.6 : pressed ? 0.85 : 1 },
      ]}
    >
      {icon && (
        <View style={[styles.tile, { backgroundColor: selected ? colors.surface : colors.chip }]}>
          <Icon name={icon} size={18} color={selected ? colors.primaryInk : colors.muted} />
        </View>
      )}
      <View style={styles.texts}>
        <View style={styles.titleLine}>
          <Text variant="bodyS" weight="bold" style={styles.title}>
            {title}
          </Text>
          {badge ? <PathPill label={badge} tone={selected ? 'neutral' : 'primary'} /> : null}
        </View>
        {caption ? (
          <Text variant="caption" tone={selected ? 'soft' : 'muted'}>
            {caption}
          </Text>
        ) : null}
      </View>
      <RadioMark selected={selected} size={22} idleColor={colors.lineStrong} />
    </Pressable>
  );
}

/**
 * `minWidth: 0` lets the texts shrink below the width of a long word in a browser, where they
 * would otherwise push the radio mark out. The title line wraps, so a badge that finds no room
 * moves under the title.
 */
const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    minHeight: touch.min + 12,
    paddingHorizontal: 12,
    paddingVertical: 11,
    borderRadius: radii.lg,
  },
  tile: { width: 36, height: 36, alignItems: 'center', justifyContent: 'center', borderRadius: radii.sm },
  texts: { flex: 1, minWidth: 0, gap: 2 },
  titleLine: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', columnGap: 8, rowGap: 2 },
  title: { flexShrink: 1 },
});
