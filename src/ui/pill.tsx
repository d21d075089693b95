/*
 * Shows a short label in a small chip whose colours follow from a named tone. `pairsOf` turns the
 * current palette into a foreground and background for each tone, and `Pill` picks one pair and
 * leaves the drawing to `Chip`.
 */
import { StyleSheet } from 'react-native';
import { ownMember } from '@/core/own-member';
import type { IconName } from './icon';
import { Chip } from './inside/chip';
import { type Palette, usePalette } from './theme';

/**
 * The keys also form the type of the `tone` prop, so a tone added here is accepted by `Pill` at
 * once. `neutral` has to stay, as it is the fallback.
 */
const pairsOf = ({ name, colors, skills }: Palette) => ({
  primary: { fg: colors.primaryInk, bg: colors.primarySoft },
  neutral: { fg: colors.inkSoft, bg: colors.chip },
  ok: { fg: colors.ok, bg: colors.okBg },
  solid: skills.solid,
  warn: { fg: colors.warn, bg: colors.warnBg },
  danger: { fg: colors.danger, bg: colors.dangerBg },
  dark: { fg: colors.onDark, bg: name === 'dark' ? colors.lineStrong : colors.ink },
});

type PillProps = {
  label: string;
  /**
   * Left out, it is `primary`; a value with no pair of its own gets `neutral` instead.
   */
  tone?: keyof ReturnType<typeof pairsOf>;
  icon?: IconName;
  uppercase?: boolean;
  language?: string;
};

export function Pill({ label, tone = 'primary', icon, uppercase = false, language }: PillProps) {
  const pairs = pairsOf(usePalette());
  return (
    <Chip
      pair={ownMember(pairs, tone) ?? pairs.neutral}
      icon={icon}
      iconSize={12}
      label={label}
      language={language}
      style={styles.pill}
      labelStyle={uppercase && styles.uppercase}
    />
  );
}

const styles = StyleSheet.create({
  pill: { gap: 5, paddingVertical: 3 },
  uppercase: { textTransform: 'uppercase', letterSpacing: 0.5 },
});
