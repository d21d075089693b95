import { StyleSheet } from 'react-native';
import { ownMember } from '@/core/own-member';
import type { IconName } from '../icon';
import { Chip } from '../inside/chip';
import { usePalette } from '../theme';

type PathPillProps = {
  label: string;
  tone?: 'primary' | 'solid' | 'warn' | 'neutral';
  icon?: IconName;
};

export function PathPill({ label, tone = 'primary', icon }: PathPillProps) {
  const { colors, skills } = usePalette();
  const pairs = {
    primary: { fg: colors.primaryInk, bg: colors.primarySoft },
    solid: skills.solid,
    warn: { fg: colors.warn, bg: colors.warnBg },
    neutral: { fg: colors.inkSoft, bg: colors.chip },
  };
  const pair = ownMember(pairs, tone) ?? pairs.primary;
  return <Chip pair={pair} icon={icon} iconSize={12} label={label} style={styles.pill} />;
}

const styles = StyleSheet.create({ pill: { gap: 5, paddingVertical: 3 } });
