/*
 * Shows one coloured tile per skill with its CEFR level, and a note below. It receives the skills
 * ready-made from the map and computes no level itself.
 */
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { readAsOne } from '@/platform/accessibility/read-as-one';
import { Text } from '@/ui';
import { radii, usePalette } from '@/ui/theme';
import { MISSING, TABULAR } from '../figures';
import { Note, Panel } from './panel';
import type { MapSkill } from './progress-model';

export function CefrBoard({ skills }: { skills: MapSkill[] }) {
  const { t } = useTranslation();
  return (
    <Panel title={t('progress.scoreboard')}>
      <View style={styles.tiles}>
        {skills.map((skill) => (
          <CefrTile key={skill.id} skill={skill} />
        ))}
      </View>
      <Note>{t('progress.cefrNote')}</Note>
    </Panel>
  );
}

/**
 * A skill without a level shows the MISSING mark in place of one. The spoken sentence needs a
 * level, so it is added just when there is one; spreading null adds no props, and the texts are
 * then left as they are. With a basis of 47% two tiles fit in a row, and a lone last one grows to
 * fill its row.
 */
function CefrTile({ skill: { id, cefr } }: { skill: MapSkill }) {
  const { t } = useTranslation();
  const { fg, bg } = usePalette().skills[id];
  const name = t(`ui.skill.${id}`);
  return (
    <View
      {...(cefr && readAsOne(t('progress.cefrA11y', { skill: name, level: cefr })))}
      style={[styles.tile, { backgroundColor: bg }]}
    >
      <Text variant="caption" weight="bold" style={{ color: fg }}>
        {name}
      </Text>
      <Text variant="h2" style={TABULAR}>
        {cefr ?? MISSING}
      </Text>
    </View>
  );
}

const styles = StyleSheet.create({
  tiles: { flexDirection: 'row', flexWrap: 'wrap', gap: 8 },
  tile: { flexBasis: '47%', flexGrow: 1, padding: 12, borderRadius: radii.lg },
});
