/*
 * Shows one graded writing task and lets the learner rewrite it once. The editor takes the place
 * of the marked text while it is open, and the grade it closes with replaces the one in state,
 * from which the version switch, the errors and the criteria follow. A rewrite begun on an earlier
 * visit reopens the editor on mounting, unless the grade already holds a rewrite. If that rewrite
 * is a different text, the learner's own is shown as unused.
 */
import { useEffect, useState } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { useTarget } from '@/core/target';
import type { WritingTask, WritingTaskScore } from '@/services/http/exam/exam-writing.records';
import { Banner, Button, Card, Pill, TapShield, Text } from '@/ui';
import { useBandTexts } from '../../kit/band/use-band-texts';
import { OneThingCard } from '../one-thing-card';
import type { SectionAddress } from '../second-try';
import { CriteriaScores } from './criteria-scores';
import { ErrorsView } from './errors-view';
import { RewriteEditor } from './rewrite-editor';
import { begunRewrite, dropStoredRewrite, unusedBeside } from './send-rewrite';
import { TaskHeading } from './task-heading';
import { type Version, VersionSwitch } from './version-switch';
import { WrongScore } from './wrong-score';

type TaskResultProps = {
  address: SectionAddress;
  /** Null for the section's only task. */
  n: number | null;
  /**
   * Undefined if no task has the grade's id. The first version's text is then empty.
   */
  task: WritingTask | undefined;
  /**
   * Only the starting value: a later change of this prop doesn't reach the state.
   */
  firstGrade: WritingTaskScore;
};

export function TaskResult({ address, n, task, firstGrade }: TaskResultProps) {
  const { t } = useTranslation();
  const scale = useBandTexts();
  // Each task keeps its own grade: two rewrites may be under way, and each answer knows only of those before it.
  const [grade, setGrade] = useState(firstGrade);
  // Has no effect until there is a rewrite, and then shows the rewrite first.
  const [version, setVersion] = useState<Version>('rewrite');
  // Read during the first render, before the effect below drops the stored text that `unusedText`
  // may need.
  const [begun] = useState(() => begunRewrite(address, firstGrade.id));
  const [isEditing, setEditing] = useState(begun !== undefined && !firstGrade.rewrite);
  // Both texts are trimmed for the comparison, so a begun "Hello " beside a graded "Hello" counts
  // as the same, and nothing is shown as unused.
  const [unusedText, setUnusedText] = useState(begun && unusedBeside(firstGrade, begun.text));

  const { band, criteria, rewrite, compare, sample } = grade;
  // By now the learner sees what became of their text.
  useEffect(() => {
    // Only the stored copy goes. One that was sent may still be found in memory on a later visit.
    if (rewrite) dropStoredRewrite(address, grade.id);
  }, [rewrite, address, grade.id]);

  // The first version in the shape of a rewrite, so that the same code can show either.
  const first = { text: task?.text ?? '', errors: grade.errors, oneThing: grade.oneThing };
  // Its identity also picks the key of the errors view. A switch therefore mounts that view anew
  // and starts at the first error, since a position in one list means nothing in the other.
  const shown = version === 'rewrite' && rewrite ? rewrite : first;

  return (
    <View style={styles.task}>
      {n !== null && <TaskHeading n={n}>{band !== null && <Pill label={scale.band(band)} />}</TaskHeading>}
      {unusedText !== undefined && <UnusedRewrite text={unusedText} />}
      {rewrite && <VersionSwitch compare={compare} version={version} onChange={setVersion} />}
      {isEditing ? (
        <TapShield>
          <RewriteEditor
            address={address}
            task={task}
            grade={grade}
            onClose={(rewritten) => {
              // Cancelling keeps the present grade, and so does an answer that came without a
              // grade for this task.
              setGrade(rewritten?.grade ?? grade);
              setUnusedText(rewritten?.unusedText);
              setEditing(false);
            }}
          />
        </TapShield>
      ) : (
        <ErrorsView key={shown === first ? 'first' : 'rewrite'} text={shown.text} errors={shown.errors} />
      )}
      <CriteriaScores criteria={criteria} compare={compare} />
      <OneThingCard advice={shown.oneThing || first.oneThing} />
      {!rewrite && !isEditing && criteria && (
        <>
          {first.errors.length > 0 && (
            <Text variant="small" tone="soft">
              {t('exam.writing.result.rewriteInvite')}
            </Text>
          )}
          <Button label={t('exam.writing.result.rewrite')} onPress={() => setEditing(true)} />
        </>
      )}
      {sample && <Sample band={scale.band(sample.score)} text={sample.text} />}
      <WrongScore attemptId={address.attemptId} taskId={grade.id} criteria={Object.keys(criteria ?? {})} />
    </View>
  );
}

/**
 * The text can be selected for copying, since its stored copy is dropped as soon as the grade with
 * the other rewrite is on the screen.
 */
function UnusedRewrite({ text }: { text: string }) {
  const { t } = useTranslation();
  const [target] = useTarget();
  return (
    <>
      <Banner
        variant="warn"
        title={t('exam.writing.result.err.rewrite_used')}
        message={t('exam.writing.result.unusedRewrite')}
      />
      <Card tone="soft" radius="lg" padding={12}>
        <Text variant="small" selectable language={target}>
          {text}
        </Text>
      </Card>
    </>
  );
}

/**
 * Stays closed until the learner asks for it. The text is marked as being in the target language,
 * while the title around it is in the app's.
 */
function Sample({ band, text }: { band: string; text: string }) {
  const { t } = useTranslation();
  const [target] = useTarget();
  const [isShown, setShown] = useState(false);
  const title = t('exam.writing.result.sampleTitle', { band });
  return (
    <>
      <Button
        label={isShown ? t('exam.writing.result.hideSample') : t('exam.writing.result.showSample', { band })}
        variant="secondary"
        onPress={() => setShown(!isShown)}
      />
      {isShown && (
        <Card role="group" accessibilityLabel={title} style={styles.sample}>
          <Text variant="overline" tone="muted" accessibilityRole="header">
            {title}
          </Text>
          <Text language={target}>{text}</Text>
        </Card>
      )}
    </>
  );
}

const styles = StyleSheet.create({ task: { gap: 12 }, sample: { gap: 8 } });
