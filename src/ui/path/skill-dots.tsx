/*
 * Draws a wrapping row of small coloured squares, one with an icon for each skill. The icons carry
 * no text, so the row as a whole takes its meaning for a screen reader from `label`.
 */
import { StyleSheet, View } from 'react-native';
import { readAsOne } from '@/platform/accessibility/read-as-one';
import type { PathSkill } from '@/services/constants';
import { Icon } from '../icon';
import { usePalette } from '../theme';
import { SKILL_ICONS, skillPair } from './path-icons';

type SkillDotsProps = {
  /**
   * Each skill is also the React key of its dot, so a list must not hold the same one twice.
   */
  skills: readonly PathSkill[];
  /** The skills in words. */
  label: string;
};

export function SkillDots({ skills, label }: SkillDotsProps) {
  const palette = usePalette();
  // This return has to stay below the hook, because React expects the same hooks on each render
  // even if the list becomes empty. Without it an empty row would still carry a label.
  if (skills.length === 0) return null;
  return (
    <View {...readAsOne(label)} style={styles.row}>
      {skills.map((skill) => {
        const { fg, bg } = skillPair(palette, skill);
        return (
          <View key={skill} style={[styles.dot, { backgroundColor: bg }]}>
            <Icon name={SKILL_ICONS[skill]} size={13} color={fg} />
          </View>
        );
      })}
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', flexWrap: 'wrap', gap: 4 },
  dot: { width: 22, height: 22, alignItems: 'center', justifyContent: 'center', borderRadius: 7 },
});
