import { useEffect, useEffectEvent, useRef } from 'react';
import type { ExamSection } from '@/services/http/exam/exam-attempt.records';
import type { AttemptRunner } from './attempt-runner';
import { isPausable } from './clocks/section-clock';
import type { DraftSync } from './drafts/draft-sync';

const LOOK_AGAIN_MS = 3000;
/** What fails so often although the gateway answers is left to the learner. */
const MOST_RESUBMISSIONS = 3;

type Overtime = {
  section: ExamSection;
  seconds: number | null;
  runner: AttemptRunner;
  draft: DraftSync;
  submit: () => void;
};

/**
 * Soon after a deadline the gateway closes the section with the draft that it has, and starts the next one's clock.
 * It doesn't wait for a learner's tap, so the work leaves as soon as it can, and the screen follows the closing.
 */
export function useOvertime({ section, seconds, runner, draft, submit }: Overtime) {
  const isOver = seconds === 0 && !isPausable(section);
  const resubmissions = useRef(0);
  const handIn = useEffectEvent(() => {
    draft.flush();
    const isUnsubmitted = runner.failed === 'answers' || runner.failed === 'grade';
    const hasFailed = runner.busy === null && isUnsubmitted && runner.error !== 'exam.errors.tooShort';
    if (!hasFailed || resubmissions.current >= MOST_RESUBMISSIONS) return;
    resubmissions.current += 1;
    submit();
  });

  const { reload } = runner;
  const { key } = section;
  useEffect(() => {
    if (!isOver) return;
    let isWatching = true;
    const look = async () => {
      const fresh = (await reload())?.sections.find((one) => one.key === key);
      if (isWatching && fresh?.status === 'open') handIn();
    };
    const timer = setInterval(() => void look(), LOOK_AGAIN_MS);
    return () => {
      isWatching = false;
      clearInterval(timer);
    };
  }, [isOver, key, reload]);
}
