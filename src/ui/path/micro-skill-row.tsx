import { StyleSheet, View } from 'react-native';
import { Pressable } from '@/platform/pressable';
import { Meter } from '../charts/meter';
import { Icon } from '../icon';
import { Text } from '../text';
import { type Palette, radii, touch, usePalette } from '../theme';
import { spoken } from './spoken';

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

export function MicroSkillRow({ title, status, statusLabel, mastery, onPress, caption }: MicroSkillRowProps) {
  const { chip, bar } = lookOf(usePalette(), status);
  return (
    <Pressable
      accessibilityRole={onPress ? 'button' : 'text'}
      accessibilityLabel={spoken(title, statusLabel)}
      disabled={!onPress}
      onPress={() => onPress?.()}
      style={styles.row}
    >
      <View style={styles.top}>
        <View style={styles.texts}>
          <Text variant="small" weight="semibold">
            {title}
          </Text>
          {caption ? (
            <Text variant="micro" tone="muted">
              {caption}
            </Text>
          ) : null}
        </View>
        <View style={[styles.chip, { backgroundColor: chip.bg }]}>
          {status === 'solid' && <Icon name="check" size={11} color={chip.fg} strokeWidth={3} />}
          <Text variant="micro" weight="bold" style={[styles.status, { color: chip.fg }]}>
            {statusLabel}
          </Text>
        </View>
      </View>
      <Meter value={mastery} height={5} color={bar} />
    </Pressable>
  );
}

function lookOf({ colors, skills }: Palette, status: string) {
  if (status === 'solid') return { chip: skills.solid, bar: skills.solid.fg };
  if (status === 'learning') return { chip: { fg: colors.warn, bg: colors.warnBg }, bar: colors.primary };
  return { chip: { fg: colors.muted, bg: colors.chip }, bar: colors.faint };
}

const styles = StyleSheet.create({
  row: { minHeight: touch.min, gap: 7, paddingVertical: 10 },
  top: { flexDirection: 'row', alignItems: 'flex-start', gap: 8 },
  texts: { flex: 1, minWidth: 0, gap: 1 },
  chip: {
    flexDirection: 'row',
    alignItems: 'center',
    flexShrink: 0,
    maxWidth: '50%',
    gap: 4,
    paddingHorizontal: 8,
    paddingVertical: 3,
    borderRadius: radii.pill,
  },
  status: { flexShrink: 1 },
});
