/*
 * Shows a skill as a chip with its icon, its label and, if there is one, a value in the chip's
 * foreground colour. Label and value are also joined into one phrase for the screen reader.
 */
import { StyleSheet } from 'react-native';
import { readAsOne } from '@/platform/accessibility/read-as-one';
import type { PathSkill } from '@/services/constants';
import { Chip } from '../inside/chip';
import { spoken } from '../spoken';
import { Text } from '../text';
import { usePalette } from '../theme';
import { SKILL_ICONS, skillPair } from './path-icons';

type SkillChipProps = {
  skill: PathSkill | 'solid';
  label: string;
  /**
   * Joined to the label by a space when spoken: "Reading" and "80" give "Reading 80". An empty
   * value counts as none.
   */
  value?: string;
};

export function SkillChip({ skill, label, value }: SkillChipProps) {
  const pair = skillPair(usePalette(), skill);
  // Testing for `solid` first narrows `skill` to a `PathSkill`, which the icon lookup needs.
  const icon = skill === 'solid' ? 'check' : SKILL_ICONS[skill];
  return (
    <Chip {...readAsOne(spoken(label, value, ' '))} pair={pair} icon={icon} iconSize={14} label={label}>
      {value ? (
        <Text variant="micro" weight="bold" style={[styles.value, { color: pair.fg }]}>
          {value}
        </Text>
      ) : null}
    </Chip>
  );
}

const styles = StyleSheet.create({ value: { fontVariant: ['tabular-nums'] } });
