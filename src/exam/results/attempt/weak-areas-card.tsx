/*
 * Names what to work on first: the skills below the goal's floor, then the weak areas from the
 * result. With neither, it shows nothing.
 */
import { useEffect } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { EXAM_SKILLS } from '@/services';
import type { ExamGoal } from '@/services/http/exam/exam.records';
import type { AttemptResult } from '@/services/http/exam/exam-attempt.records';
import { Card, Text } from '@/ui';
import { raiseTapShields } from '@/ui/tap-shield';
import { floorStatus } from '../../kit/band/band-scale';
import { FloorPill } from '../../kit/band/floor-pill';
import { SKILL_NAME } from '../../kit/exam-labels';

/**
 * Bounds the number in the heading and the list of weak areas. Two skills and two areas give a
 * heading of 3, not 4.
 */
const MOST_AREAS = 3;

export function WeakAreasCard({ result: { weak, skills }, goal }: { result: AttemptResult; goal: ExamGoal | null }) {
  const { t } = useTranslation();
  // Skills without an estimate are passed over. Capped goes into the check because such a band may
  // be too low: a capped 5.5 isn't below a floor of 6.
  const belowFloor = EXAM_SKILLS.filter((skill) => {
    const estimate = skills[skill];
    return estimate && floorStatus(estimate.band, goal, estimate.capped, estimate.floored) === 'below';
  });
  const count = Math.min(MOST_AREAS, weak.length + belowFloor.length);
  // A boolean for the effect to depend on; the array is new at each render and would run it each
  // time.
  const hasFloors = belowFloor.length > 0;
  // The goal may come late, and the links below make room.
  useEffect(() => {
    if (hasFloors) raiseTapShields();
  }, [hasFloors]);
  // Has to stay below the effect, since hooks must run at every render, even when there is nothing
  // to show.
  if (count === 0) return null;

  return (
    <Card style={styles.card}>
      <Text variant="overline" tone="muted" accessibilityRole="header">
        {t('exam.result.weak', { count })}
      </Text>
      {belowFloor.map((skill) => (
        <View key={skill} style={styles.row}>
          <FloorPill status="below" />
          <Text variant="bodyS">{t(SKILL_NAME[skill])}</Text>
        </View>
      ))}
      {weak.slice(0, MOST_AREAS).map(({ id, label }) => (
        <Text key={id} variant="bodyS">
          {label}
        </Text>
      ))}
    </Card>
  );
}

const styles = StyleSheet.create({
  card: { gap: 8 },
  row: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: 8 },
});
