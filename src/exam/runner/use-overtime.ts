import { useEffect, useEffectEvent, useRef } from 'react';
import { waitBriefly } from '@/core/wait';
import { gatewayNow } from '@/services/gateway-clock';
import type { ExamSection } from '@/services/http/exam/exam-attempt.records';
import type { AttemptRunner } from './attempt-runner';
import { sendingLeadMs } from './clocks/answer-time';
import { secondsLeft } from './clocks/deadline';
import { isPausable } from './clocks/section-clock';
import type { DraftSync } from './drafts/draft-sync';
import { savedTime } from './drafts/exam-drafts';

const LOOK_AGAIN_MS = 3000;
/** What fails so often although the gateway answers is left to the learner. */
const MOST_RESUBMISSIONS = 3;

/** A device on which nothing has changed for so long may have been laid aside. */
const IDLE_MS = 15_000;
/** Another device that has saved within this time is still in use. */
const IN_USE_MS = 60_000;
/** With a longer wait for the gateway's word, the work itself could come too late. */
const PATIENCE_MS = 1000;

type HandIn = { section: ExamSection; runner: AttemptRunner; draft: DraftSync; submit: () => void };

/**
 * When a section's clock runs out. A device that was laid aside with the section open must not hand in its old work
 * while the learner goes on with it on another one.
 */
export async function handInByClock({ section: { key }, runner, draft, submit }: HandIn) {
  const now = gatewayNow();
  const isIdle = now - draft.storedSave() > IDLE_MS;
  const fresh = isIdle ? await waitBriefly(runner.lookAt(key), PATIENCE_MS) : null;
  const savedElsewhere = savedTime(fresh?.draft ?? null);
  if (savedElsewhere > draft.storedSave() && now - savedElsewhere < IN_USE_MS) return;
  // Otherwise the section has started afresh from the newer draft, and its clock runs out there.
  if (!draft.isOvertaken(fresh?.draft ?? null)) submit();
}

type Overtime = HandIn & { seconds: number | null };

/** Looks whether the gateway has closed the section. Each time that it hasn't, `onOpen` is called. */
export function useClosing(isOver: boolean, { key }: ExamSection, { lookAt }: AttemptRunner, onOpen?: () => void) {
  const tellOpen = useEffectEvent(() => onOpen?.());
  useEffect(() => {
    if (!isOver) return;
    let isWatching = true;
    const look = async () => {
      const fresh = await lookAt(key);
      if (isWatching && fresh?.status === 'open') tellOpen();
    };
    const timer = setInterval(() => void look(), LOOK_AGAIN_MS);
    return () => {
      isWatching = false;
      clearInterval(timer);
    };
  }, [isOver, key, lookAt]);
}

/**
 * Soon after a deadline the gateway closes the section with the draft that it has, and starts the next one's clock.
 * It doesn't wait for a learner's tap, so the work leaves as soon as it can, and the screen follows the closing.
 */
export function useOvertime({ section, seconds, runner, draft, submit }: Overtime) {
  const resubmissions = useRef(0);
  useClosing(seconds === 0 && !isPausable(section), section, runner, () => {
    // Without a connection, a phone's clock that was set forward may have passed for the gateway's.
    if (secondsLeft(section.deadlineAt, gatewayNow() + sendingLeadMs()) !== 0) return;
    draft.flush();
    const isUnsubmitted = runner.failed === 'answers' || runner.failed === 'grade';
    const hasFailed = runner.busy === null && isUnsubmitted && runner.error !== 'exam.errors.tooShort';
    if (!hasFailed || resubmissions.current >= MOST_RESUBMISSIONS) return;
    resubmissions.current += 1;
    submit();
  });
}
