import { StyleSheet, View } from 'react-native';
import type { PathSkill } from '@/services/constants';
import { readAsOne } from '../charts/read-as-one';
import { Icon } from '../icon';
import { Text } from '../text';
import { radii, usePalette } from '../theme';
import { SKILL_ICONS, skillPair } from './path-icons';
import { spoken } from './spoken';

type SkillChipProps = {
  skill: PathSkill | 'solid';
  label: string;
  value?: string;
};

export function SkillChip({ skill, label, value }: SkillChipProps) {
  const { fg, bg } = skillPair(usePalette(), skill);
  return (
    <View {...readAsOne(spoken(label, value, ' '))} style={[styles.chip, { backgroundColor: bg }]}>
      {skill === 'solid' ? (
        <Icon name="check" size={14} color={fg} strokeWidth={3} />
      ) : (
        <Icon name={SKILL_ICONS[skill]} size={14} color={fg} />
      )}
      <Text variant="micro" weight="bold" style={[styles.label, { color: fg }]}>
        {label}
      </Text>
      {value ? (
        <Text variant="micro" weight="bold" style={[styles.value, { color: fg }]}>
          {value}
        </Text>
      ) : null}
    </View>
  );
}

const styles = StyleSheet.create({
  chip: {
    flexDirection: 'row',
    alignItems: 'center',
    alignSelf: 'flex-start',
    maxWidth: '100%',
    gap: 6,
    paddingHorizontal: 10,
    paddingVertical: 4,
    borderRadius: radii.pill,
  },
  label: { flexShrink: 1 },
  value: { fontVariant: ['tabular-nums'] },
});
