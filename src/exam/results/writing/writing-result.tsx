/*
 * Shows a whole writing section: the estimate, then one block for each grade, then a disclaimer.
 * Without a score there is only a notice that it comes later. Each grade is joined to the
 * learner's task by id, and its own fields decide whether it is shown as too short, blank, marked
 * right or wrong, or graded in full.
 */
import { useTranslation } from 'react-i18next';
import { StyleSheet } from 'react-native';
import type { WritingSection } from '@/services/http/exam/exam-writing.records';
import { Banner, Card, Pill, Text } from '@/ui';
import { Disclaimer } from '../../kit/disclaimer';
import { SectionEstimate } from '../section-estimate';
import { MachineResult } from './machine-result';
import { TaskHeading } from './task-heading';
import { TaskResult } from './task-result';

type WritingResultProps = { exam: string; attemptId: string; section: WritingSection };

export function WritingResult({ exam, attemptId, section: { key, score, tasks } }: WritingResultProps) {
  const { t } = useTranslation();
  if (score === null) return <Banner message={t('exam.review.later')} />;

  return (
    <>
      <SectionEstimate score={score.score} band={score.band} lo={score.lo} hi={score.hi} />
      {score.tasks.map((grade, index) => {
        const { id, code, blank, machine } = grade;
        const task = tasks.find((written) => written.id === id);
        // Counted over all grades, so that a blank first task still leaves the next one as number
        // 2.
        const n = index + 1;
        // The first test that fits decides, so a grade that is both too short and blank still
        // shows the learner's text.
        if (code === 'too_short') return <TooShort key={id} n={n} text={task?.text ?? ''} />;
        if (blank) return <Banner key={id} message={t('exam.writing.result.blank', { n })} />;
        if (machine) return <MachineResult key={id} n={n} text={task?.text ?? ''} machine={machine} />;
        return (
          <TaskResult
            key={id}
            address={{ exam, attemptId, sectionKey: key }}
            n={score.tasks.length > 1 ? n : null}
            task={task}
            firstGrade={grade}
          />
        );
      })}
      <Disclaimer />
    </>
  );
}

/** Nothing can be added any more, so the learner is only told what became of their text. */
function TooShort({ n, text }: { n: number; text: string }) {
  // With no text to show, the card says that there is no band.
  const { t } = useTranslation();
  return (
    <Card style={styles.card}>
      <TaskHeading n={n}>
        <Pill label={t('grammar.pronNone')} tone="warn" />
      </TaskHeading>
      <Text>{text || t('exam.writing.result.noBand')}</Text>
    </Card>
  );
}

const styles = StyleSheet.create({ card: { gap: 8 } });
