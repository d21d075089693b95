/*
 * Holds what the check pages share for naming skills: a row with icon, name, optional caption and
 * an end filled by the caller, and a line that lists skipped skills.
 */
import type { ReactNode } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import type { PathSkill } from '@/services/constants';
import { IconTile, SKILL_ICONS, Text } from '@/ui';
import { usePalette } from '@/ui/theme';

type SkillRowProps = {
  /** Null for the questions that mix the skills. */
  skill: PathSkill | null;
  /**
   * An empty string is left out just as a missing caption is.
   */
  caption?: string;
  /** What stands at its end. */
  children: ReactNode;
};

/**
 * Without a skill the row shows a flag and the label for mixed questions. The whole row is one
 * element for a screen reader, so the children should be things to read, not buttons.
 */
export function SkillRow({ skill, caption, children }: SkillRowProps) {
  const { t } = useTranslation();
  const { skills } = usePalette();
  return (
    <View accessible style={styles.row}>
      {skill ? (
        <IconTile icon={SKILL_ICONS[skill]} pair={skills[skill]} size={36} />
      ) : (
        <IconTile icon="flag" size={36} />
      )}
      <View style={styles.texts}>
        <Text variant="bodyS" weight="bold">
          {skill ? t(`ui.skill.${skill}`) : t('checks.intro.mixed')}
        </Text>
        {caption ? (
          <Text variant="caption" tone="muted">
            {caption}
          </Text>
        ) : null}
      </View>
      <View style={styles.end}>{children}</View>
    </View>
  );
}

export function SkippedSkills({ skills }: { skills: readonly PathSkill[] }) {
  const { t } = useTranslation();
  // Without this, the sentence would appear with no names in it.
  if (skills.length === 0) return null;
  return (
    <Text variant="small" tone="muted">
      {t('checks.intro.skipped', { skills: skills.map((skill) => t(`ui.skill.${skill}`)).join(', ') })}
    </Text>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 12, paddingVertical: 10 },
  texts: { flex: 1 },
  end: { alignItems: 'flex-end' },
});
