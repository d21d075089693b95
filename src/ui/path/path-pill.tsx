import { StyleSheet, View } from 'react-native';
import { Icon, type IconName } from '../icon';
import { Text } from '../text';
import { radii, usePalette } from '../theme';

type PathPillProps = {
  label: string;
  tone?: 'primary' | 'solid' | 'warn' | 'neutral';
  icon?: IconName;
};

export function PathPill({ label, tone = 'primary', icon }: PathPillProps) {
  const { colors, skills } = usePalette();
  const { fg, bg } = {
    primary: { fg: colors.primaryInk, bg: colors.primarySoft },
    solid: skills.solid,
    warn: { fg: colors.warn, bg: colors.warnBg },
    neutral: { fg: colors.inkSoft, bg: colors.chip },
  }[tone];
  return (
    <View style={[styles.pill, { backgroundColor: bg }]}>
      {icon && <Icon name={icon} size={12} color={fg} strokeWidth={icon === 'check' ? 3 : 2} />}
      <Text variant="micro" weight="bold" style={[styles.label, { color: fg }]}>
        {label}
      </Text>
    </View>
  );
}

const styles = StyleSheet.create({
  pill: {
    flexDirection: 'row',
    alignItems: 'center',
    alignSelf: 'flex-start',
    maxWidth: '100%',
    gap: 5,
    paddingHorizontal: 10,
    paddingVertical: 3,
    borderRadius: radii.pill,
  },
  label: { flexShrink: 1, fontVariant: ['tabular-nums'] },
});
