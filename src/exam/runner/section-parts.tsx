import type { ParseKeys } from 'i18next';
import { useState, useSyncExternalStore } from 'react';
import { useTranslation } from 'react-i18next';
import type { ExamSection } from '@/services/http/exam/exam-attempt.records';
import { Banner, Button, TapShield } from '@/ui';
import { ErrorNote } from '../kit/error-note';
import { SKILL_NAME } from '../kit/exam-labels';
import { activeWritingTasks } from '../kit/question/attempt-answers';
import type { AttemptRunner } from './attempt-runner';
import { useSecondsToSend } from './clocks/section-clock';
import { ConfirmSheet } from './confirm-sheet';
import type { SectionExchange } from './exchange/section-exchange';

/** What the learner must know of the work on a section. */
export function DraftNotes({ draft, section }: { draft: SectionExchange; section: ExamSection }) {
  const { t } = useTranslation();
  const isDeviceFull = useSyncExternalStore(draft.subscribe, () => draft.getState().isDeviceFull);
  const disputed = useSyncExternalStore(draft.subscribe, () => draft.getState().disputed);
  const tasks = section.skill === 'writing' ? activeWritingTasks(section).map(({ id }) => id) : null;
  const list = disputed.map((key) => (tasks ? tasks.indexOf(key) + 1 : key)).join(', ');
  return (
    <>
      {isDeviceFull && <ErrorNote error="exam.attempt.deviceFull" />}
      {list !== '' && <Banner message={t(`exam.attempt.changedElsewhere.${tasks ? 'texts' : 'answers'}`, { list })} />}
    </>
  );
}

/** Each of these says that the work is safe. */
const REASSURING: readonly ParseKeys[] = ['exam.errors.network', 'exam.errors.generic', 'exam.errors.busy'];

type SendErrorProps = { error: ParseKeys; section: ExamSection; isDeviceFull: boolean };

/** Why work wasn't sent. It isn't called safe when its time is over, or when the device refused it. */
export function SendError({ error, section, isDeviceFull }: SendErrorProps) {
  const isOver = useSecondsToSend(section) === 0;
  if (!REASSURING.includes(error) || !(isOver || isDeviceFull)) return <ErrorNote error={error} />;
  return <ErrorNote error={isOver ? 'exam.attempt.unsentAfterTime' : 'exam.attempt.unsent'} />;
}

export function TimeUpNote() {
  const { t } = useTranslation();
  return <Banner icon="clock" message={t('exam.attempt.timeUp')} />;
}

type SubmitAnswersProps = { section: ExamSection; runner: AttemptRunner; draft: SectionExchange; onSubmit: () => void };

/** The footer of a section of questions. */
export function SubmitAnswers({ section, runner, draft, onSubmit }: SubmitAnswersProps) {
  const { t } = useTranslation();
  const isSaving = runner.busy === 'saving';
  return (
    <>
      {runner.error && (
        <SendError error={runner.error} section={section} isDeviceFull={draft.getState().isDeviceFull} />
      )}
      <Button
        label={t(isSaving ? 'exam.section.submitting' : 'exam.section.submit')}
        disabled={isSaving}
        onPress={onSubmit}
      />
    </>
  );
}

/** Ends the attempt where it stands: neither this section nor one that is still to come can be taken after that. */
export function EndAttemptButton({ runner, onDark = false }: { runner: AttemptRunner; onDark?: boolean }) {
  const { t } = useTranslation();
  const [isAsking, setAsking] = useState(false);
  const [, ...ahead] = runner.attempt?.sections.filter(({ status }) => status === 'open') ?? [];
  const lost = ahead.map(({ skill }) => t(SKILL_NAME[skill])).join(', ');
  return (
    // It comes up where the learner has just tapped to submit.
    <TapShield>
      <Button
        label={t('exam.section.endAttempt')}
        variant={onDark ? 'onDark' : 'text'}
        size="sm"
        disabled={runner.busy !== null}
        onPress={() => setAsking(true)}
      />
      <ConfirmSheet
        isOpen={isAsking && runner.busy === null}
        onClose={() => setAsking(false)}
        title={t('exam.section.endTitle')}
        description={lost ? t('exam.section.endAhead', { sections: lost }) : t('exam.section.endBody')}
        confirm={t('exam.section.endAttempt')}
        onConfirm={() => void runner.finish()}
      />
    </TapShield>
  );
}
