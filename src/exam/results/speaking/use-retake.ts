import { useEffect, useEffectEvent, useState } from 'react';
import { wait, waitBriefly } from '@/core/wait';
import { gatewayNow, services } from '@/services';
import { hasCode, isWorthResending, statusOf } from '@/services/errors';
import type { SpeakingRetake } from '@/services/http/exam/exam-speaking.records';
import { currentSession } from '@/shell/session-end';
import { createUnderWay } from '@/shell/under-way';
import type { Take } from '@/sound/device.types';
import { isCancelled } from '@/sound/recorder/recorder-error';
import { raiseTapShields } from '@/ui/tap-shield';
import { useHoldToRecord } from '@/voice/listening/hold-to-record';
import { takeErrorKey } from '../../exam-error';
import { AGAIN_MS, createPause, OWN_FAILURE_MS, SILENT_MS } from '../../runner/speaking/deliver';
import { MAX_TAKE_SECONDS } from '../../runner/speaking/speaking-rules';
import { mayBeUsed, reasonOf, type SectionAddress, sectionNow } from '../second-try';

/** The grader needs minutes at worst. */
const GRADING_MS = 180_000;

type Comparison = Pick<SpeakingRetake, 'before' | 'after'>;
type Problem = ReturnType<typeof takeErrorKey> | 'exam.attempt.unsent' | 'exam.speaking.result.retakeUsed';

/** `isEarlier`: the gateway had taken another recording, and the comparison is that one's. */
type Retaken = { comparison?: Comparison; isEarlier?: boolean; failure?: unknown };

type Sending = {
  take: Take;
  /** Until when the grader may have it. 0 where it never arrived. */
  doubtUntil: number;
  pause: ReturnType<typeof createPause>;
  /** The present visit's. */
  tell: (problem: Problem | null) => void;
};

/** They go on when the review is closed, and the next visit tells how they ended. */
const retakes = createUnderWay<Retaken, Sending>({ untilForgotten: true });

function problemOf(error: unknown): Problem | null {
  if (isCancelled(error)) return null;
  if (reasonOf(error) === 'retake_used') return 'exam.speaking.result.retakeUsed';
  // The exam's usual texts call the work safe, but this recording goes with the app.
  return hasCode(error, 'network') ? 'exam.attempt.unsent' : takeErrorKey(error);
}

async function heldRetake(address: SectionAddress): Promise<Comparison | null> {
  const section = await sectionNow(address);
  return section?.skill === 'speaking' && section.retake?.after ? section.retake : null;
}

const hasFailed = (failure: unknown) => [500, 503].includes(statusOf(failure));

/** Once a recording has left, it goes out again only if the learner asks for that. */
async function sendRetake(address: SectionAddress, takeId: string, sending: Sending): Promise<Retaken> {
  const { exam, attemptId, sectionKey } = address;
  const { take, pause } = sending;
  const isRepeat = sending.doubtUntil > 0;
  const session = currentSession();
  const isOver = () => session !== currentSession();
  let leftAt = 0;
  const watch = { stallMs: () => SILENT_MS, onUploaded: () => (leftAt = gatewayNow()) };

  async function upload(): Promise<Retaken> {
    try {
      const { retake } = await services.exam.uploadSpeaking(exam, attemptId, sectionKey, takeId, take, watch);
      return { comparison: retake };
    } catch (failure) {
      if (leftAt > 0 && mayBeUsed(failure)) {
        const isFinished = hasFailed(failure) && gatewayNow() - leftAt <= OWN_FAILURE_MS;
        sending.doubtUntil = Math.max(sending.doubtUntil, leftAt + (isFinished ? 0 : GRADING_MS));
      }
      if (leftAt > 0 || !hasCode(failure, 'network') || isOver()) return { failure };
      sending.tell(problemOf(failure));
      await pause.wait(AGAIN_MS);
      sending.tell(null);
      return upload();
    }
  }

  const answer = upload();
  for (;;) {
    // Null while the connection is open. It may be dead.
    const retaken = await waitBriefly(answer, SILENT_MS);
    const { failure } = retaken ?? {};
    if (retaken && (!failure || !(isRepeat || mayBeUsed(failure)))) return retaken;
    const comparison = await heldRetake(address);
    if (comparison) return { comparison, isEarlier: reasonOf(failure) === 'retake_used' && !isRepeat };
    if (retaken && (hasFailed(failure) || isOver() || gatewayNow() >= sending.doubtUntil)) return retaken;
    if (retaken) await wait(AGAIN_MS);
  }
}

/** Records one answer anew, has it graded, and holds it against the first. */
export function useRetake(address: SectionAddress, retake: SpeakingRetake) {
  const key = `${address.attemptId}.${address.sectionKey}.${retake.takeId}`;
  const [comparison, setComparison] = useState<Comparison | undefined>(retake);
  const [problem, setProblem] = useState<Problem | null>(null);
  /** "failed": the same recording can be sent again, or another one made. */
  const [phase, setPhase] = useState<'idle' | 'grading' | 'failed'>('idle');

  async function follow(outcome: Promise<Retaken>) {
    setPhase('grading');
    const retaken = await outcome;
    const { failure } = retaken;
    setComparison(retaken.comparison);
    if (failure) setProblem(problemOf(failure));
    else setProblem(retaken.isEarlier ? 'exam.speaking.result.retakeUsed' : null);
    setPhase(failure && isWorthResending(failure) ? 'failed' : 'idle');
  }

  function send(take: Take, doubtUntil = 0) {
    const sending = { take, doubtUntil, pause: createPause(), tell: setProblem };
    void follow(retakes.keep(key, sendRetake(address, retake.takeId, sending), sending));
  }

  const followSent = useEffectEvent(() => {
    const sent = retakes.find(key);
    if (!sent || retake.after) return;
    sent.content.tell = setProblem;
    void follow(sent.answer);
  });
  useEffect(() => followSent(), []);

  // There is only one retake, so one that was cut off isn't sent.
  const hold = useHoldToRecord({
    maxMs: MAX_TAKE_SECONDS * 1000,
    recorder: services.recorder,
    onComplete: (_durationMs, take) => send(take),
    onTooShort: () => setProblem('exam.speaking.tooShort'),
    onError: (error) => setProblem(problemOf(error)),
  });
  function press() {
    if (!hold.start()) return;
    retakes.forget(key);
    setProblem(null);
    setPhase('idle');
  }

  function retry() {
    // The card shrinks, and what leads away from it comes up under the finger.
    raiseTapShields();
    setProblem(null);
    const sent = retakes.find(key);
    if (phase === 'grading') sent?.content.pause.end();
    else if (sent) send(sent.content.take, sent.content.doubtUntil);
  }

  return {
    ...hold,
    press,
    isGrading: phase === 'grading',
    secondsLeft: Math.ceil(MAX_TAKE_SECONDS - hold.elapsedMs / 1000),
    problem: hold.isInterrupted ? ('conversation.voice.interrupted' as const) : problem,
    comparison,
    retry: phase === 'idle' ? undefined : retry,
  };
}
