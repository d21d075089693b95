/*
 * Lays out the skills board: cards for the skills with a level, rows for the partial skills, and
 * the past assessments if asked for. The skills are picked from the board by two fixed lists, one
 * for the cards and one for the rows. The history has two uses: the level cards work out their
 * gain from it, and the list at the end prints it.
 */
import { useRouter } from 'expo-router';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { formatShortDate } from '@/core/formatters';
import type { SkillsBoard } from '@/services/http/home/skills.records';
import { Button, Card, Text } from '@/ui';
import { MISSING } from '../figures';
import { SectionTitle } from '../section-title';
import { LevelCard } from './level-card';
import { PartRow } from './part-row';
import { hasAnyData, LEVEL_SKILLS, PART_SKILLS, skillsOf } from './skill-gains';

export function Board({ board, showsHistory }: { board: SkillsBoard; showsHistory: boolean }) {
  const { t } = useTranslation();
  const router = useRouter();
  // Shared by the button of the empty state and the one below the history, so both lead to the
  // same place.
  const openAssessments = () => router.navigate('/assessment/history');
  // May be empty, and the card around the rows is then left out, as it would show as a blank box.
  const parts = skillsOf(board, PART_SKILLS);
  // The empty notice is added above the levels and doesn't replace them. A divider goes under each
  // part but the last: with 3 parts, under places 0 and 1.
  return (
    <>
      {!hasAnyData(board) && (
        <Card style={styles.card}>
          <Text variant="bodyS">{t('skills.empty')}</Text>
          <Button variant="secondary" size="sm" label={t('skills.emptyAction')} onPress={openAssessments} />
        </Card>
      )}
      <View style={styles.levels}>
        {skillsOf(board, LEVEL_SKILLS).map((skill) => (
          <LevelCard key={skill.id} skill={skill} history={board.history} />
        ))}
      </View>
      {parts.length > 0 && (
        <Card style={styles.parts}>
          {parts.map((skill, place) => (
            <PartRow key={skill.id} skill={skill} divider={place < parts.length - 1} />
          ))}
        </Card>
      )}
      {showsHistory && (
        <Card style={styles.card}>
          <SectionTitle>{t('skills.historyTitle')}</SectionTitle>
          <History history={board.history} />
          <Button variant="secondary" size="sm" label={t('skills.allAssessments')} onPress={openAssessments} />
        </Card>
      )}
      <Text variant="caption" tone="muted">
        {t('skills.disclaimer')}
      </Text>
    </>
  );
}

/**
 * Takes the history in the order the board gives it and shows it from the last entry to the first.
 */
function History({ history }: Pick<SkillsBoard, 'history'>) {
  const { t, i18n } = useTranslation();
  if (history.length === 0) {
    return (
      <Text variant="small" tone="muted">
        {t('skills.historyEmpty')}
      </Text>
    );
  }
  // The entries are spread into a new array first, because `reverse` works in place and would
  // otherwise turn round the board's own history, which the level cards read too. Each row keeps
  // its original place as key: three entries are keyed 2, 1, 0, and a fourth added at the end gets
  // 3 without changing the others. `||` also catches an empty date text, not just a null date.
  return [...history.entries()].reverse().map(([place, { at, speaking, listening }]) => (
    <View key={place} style={styles.assessment}>
      <Text variant="small" tone="muted" style={styles.date}>
        {(at && formatShortDate(at, i18n.language)) || MISSING}
      </Text>
      <Text variant="small" style={styles.result}>
        {t('skills.historyRow', { speaking: speaking ?? MISSING, listening: listening ?? MISSING })}
      </Text>
    </View>
  ));
}

const styles = StyleSheet.create({
  card: { gap: 12 },
  levels: { flexDirection: 'row', flexWrap: 'wrap', gap: 12 },
  parts: { paddingVertical: 4 },
  assessment: { flexDirection: 'row', gap: 8 },
  date: { minWidth: 56 },
  result: { flex: 1 },
});
