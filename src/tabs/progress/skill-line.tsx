import type { ReactNode } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { readAsOne } from '@/platform/accessibility/read-as-one';
import type { PathSkill } from '@/services/constants';
import { SkillChip, Text } from '@/ui';
import { touch } from '@/ui/theme';
import { TABULAR } from '../figures';

type SkillLineProps = {
  skill: PathSkill;
  /** What a screen reader says after the skill's name. */
  meaning: string;
  figure?: string;
  children: ReactNode;
};

/** A skill's name, what is drawn for it, and its figure. The lines of a panel form a table. */
export function SkillLine({ skill, meaning, figure, children }: SkillLineProps) {
  const { t } = useTranslation();
  const name = t(`ui.skill.${skill}`);
  return (
    <View {...readAsOne(`${name}: ${meaning}`)} style={styles.line}>
      <View style={styles.name}>
        <SkillChip skill={skill} label={name} />
      </View>
      {children}
      {figure !== undefined && (
        <Text variant="small" weight="bold" style={[TABULAR, styles.figure]}>
          {figure}
        </Text>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  line: { flexDirection: 'row', alignItems: 'center', gap: 8, minHeight: touch.min / 1.4 },
  name: { minWidth: 112 },
  figure: { minWidth: 44, textAlign: 'right' },
});
