/*
 * Shows a switch that makes one skill the focus of the learner's goal. A press moves the switch
 * first and then queues a save of the whole goal; if that save fails and can't be confirmed, the
 * switch returns to the last state known from the gateway and an error appears. Two refs carry
 * this between presses: what is known to be saved, and which save is the latest.
 */
import { useEffect, useRef, useState } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { type ExamSkill, services } from '@/services';
import { confirmed } from '@/services/confirmed';
import { logFailure } from '@/services/diagnostics-log';
import type { ExamGoal } from '@/services/http/exam/exam.records';
import { Card, Switch, Text } from '@/ui';
import { raiseTapShields } from '@/ui/tap-shield';
import { ErrorNote } from '../../kit/error-note';
import { SKILL_NAME } from '../../kit/exam-labels';
import { goalQueue } from '../../kit/queues';

type FocusProps = { exam: string; skill: ExamSkill; goal: ExamGoal };

export function FocusCard({ exam, skill, goal }: FocusProps) {
  const { t } = useTranslation();
  const { isOn, hasFailed, change } = useFocusSkill({ exam, skill, goal });
  const name = t(SKILL_NAME[skill]);
  // The goal may come late, and the lessons below make room.
  useEffect(raiseTapShields, []);
  return (
    <Card style={styles.card}>
      <View style={styles.head}>
        <View style={styles.texts}>
          <Text weight="bold">{t('exam.skill.focus')}</Text>
          <Text variant="caption" tone="muted">
            {t('exam.skill.focusSub', { skill: name })}
          </Text>
        </View>
        <Switch value={isOn} onValueChange={change} label={t('exam.skill.focus')} />
      </View>
      {isOn && (
        <Text variant="small" tone="soft">
          {t('exam.skill.focusOn', { skill: name })}
        </Text>
      )}
      {hasFailed && <ErrorNote error="exam.errors.generic" />}
    </Card>
  );
}

/** The switch moves at once, and its saves follow. */
function useFocusSkill({ exam, skill, goal }: FocusProps) {
  // Only the first `goal` sets the switch; one that arrives later doesn't move it.
  const [isOn, setOn] = useState(goal.focusSkill === skill);
  const [hasFailed, setFailed] = useState(false);
  const saved = useRef(isOn);
  const lastSave = useRef<Promise<void>>(undefined);

  function change(wanted: boolean) {
    setOn(wanted);
    setFailed(false);
    const save: Promise<void> = goalQueue
      .send(async () => {
        await confirmed(services.exam.saveGoal(exam, { ...goal, focusSkill: wanted ? skill : null }), async () => {
          // Kept even where it differs from `wanted`, so that the switch falls back to what the
          // gateway really has.
          saved.current = (await services.exam.home(exam)).goal?.focusSkill === skill;
          return saved.current === wanted;
        });
        // Covers a save that succeeded without the check above having run.
        saved.current = wanted;
      })
      .catch((error: unknown) => {
        logFailure('exam.focus', error);
        // An older save that fails must not move the switch under a newer press, whose own outcome
        // decides. `lastSave` is already set here, because a promise's handlers run only after
        // `change` has returned.
        if (save !== lastSave.current) return;
        setOn(saved.current);
        setFailed(true);
      });
    lastSave.current = save;
  }

  return { isOn, hasFailed, change };
}

const styles = StyleSheet.create({
  card: { gap: 10 },
  head: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  texts: { flex: 1 },
});
