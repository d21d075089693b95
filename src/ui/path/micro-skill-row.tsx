/*
 * Shows one micro skill with its status in a chip and its mastery as a bar below. The status word
 * picks the colours of both, while the label and the length of the bar come from props of their
 * own. Nothing here derives one from another, so the caller has to keep the three in step.
 */
import { StyleSheet } from 'react-native';
import { Pressable } from '@/platform/pressable';
import { Chip } from '../inside/chip';
import { Meter } from '../inside/meter';
import { RowBody } from '../row-body';
import { spoken } from '../spoken';
import { type Palette, touch, usePalette } from '../theme';

type MicroSkillRowProps = {
  title: string;
  /** "solid", "learning", or any other word for one not started. */
  status: string;
  statusLabel: string;
  /** 0 to 1. */
  mastery: number;
  onPress?: () => void;
  caption?: string;
};

/**
 * Without `onPress` the row is announced as text instead of as a button. The label joins the title
 * and the status, and the mastery is no part of it.
 */
export function MicroSkillRow({ title, status, statusLabel, mastery, onPress, caption }: MicroSkillRowProps) {
  const { chip, bar } = lookOf(usePalette(), status);
  return (
    <Pressable
      accessibilityRole={onPress ? 'button' : 'text'}
      accessibilityLabel={spoken(title, statusLabel)}
      accessibilityHint={caption}
      disabled={!onPress}
      onPress={() => onPress?.()}
      style={styles.row}
    >
      <RowBody
        title={title}
        caption={caption}
        size="small"
        weight="semibold"
        captionSize="micro"
        trailing={
          <Chip
            pair={chip}
            icon={status === 'solid' ? 'check' : undefined}
            iconSize={11}
            label={statusLabel}
            style={styles.chip}
          />
        }
      />
      <Meter value={mastery} height={5} color={bar} />
    </Pressable>
  );
}

/**
 * An unknown status reaches the last line and looks like one not started. Learning is the one case
 * in which chip and bar differ in hue.
 */
function lookOf({ colors, skills }: Palette, status: string) {
  if (status === 'solid') return { chip: skills.solid, bar: skills.solid.fg };
  if (status === 'learning') return { chip: { fg: colors.warn, bg: colors.warnBg }, bar: colors.primary };
  return { chip: { fg: colors.muted, bg: colors.chip }, bar: colors.faint };
}

/**
 * A long label stops at half of its container's width, which leaves the title some room.
 */
const styles = StyleSheet.create({
  row: { minHeight: touch.min, gap: 7, paddingVertical: 10 },
  chip: { alignSelf: 'flex-start', maxWidth: '50%', gap: 4, paddingHorizontal: 8, paddingVertical: 3 },
});
