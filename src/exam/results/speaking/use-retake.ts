import { useEffect, useEffectEvent, useState } from 'react';
import { services } from '@/services';
import { hasCode, isWorthResending, ServiceError } from '@/services/errors';
import type { SpeakingRetake } from '@/services/http/exam/exam-speaking.records';
import { currentSession } from '@/shell/session-end';
import { createUnderWay } from '@/shell/under-way';
import type { Take } from '@/sound/device.types';
import { isCancelled } from '@/sound/recorder/recorder-error';
import { useHoldToRecord } from '@/voice/listening/hold-to-record';
import { takeErrorKey } from '../../exam-error';
import { createPause, deliver } from '../../runner/speaking/deliver';
import { MAX_TAKE_SECONDS } from '../../runner/speaking/speaking-rules';
import { mayBeUsed, reasonOf, type SectionAddress, sectionNow } from '../second-try';

type Comparison = Pick<SpeakingRetake, 'before' | 'after'>;
type Problem = ReturnType<typeof takeErrorKey> | 'exam.attempt.unsent' | 'exam.speaking.result.retakeUsed';

/** `isEarlier`: the gateway had taken another recording, and the comparison is that one's. */
type Retaken = { comparison?: Comparison; isEarlier?: boolean; failure?: unknown };

/** `tell` is the present visit's. */
type Sending = { pause: ReturnType<typeof createPause>; tell: (problem: Problem | null) => void };

/** They go on when the review is closed, and the next visit tells how they ended. */
const retakes = createUnderWay<Retaken, Sending>({ untilForgotten: true });

function problemOf(error: unknown): Problem | null {
  if (isCancelled(error)) return null;
  if (reasonOf(error) === 'retake_used') return 'exam.speaking.result.retakeUsed';
  // The exam's usual texts call the work safe, but this recording goes with the app.
  return hasCode(error, 'network') ? 'exam.attempt.unsent' : takeErrorKey(error);
}

/** Null while the gateway has none. */
async function heldRetake(address: SectionAddress): Promise<Comparison | null> {
  const section = await sectionNow(address);
  if (!section) throw new ServiceError('network');
  return section.skill === 'speaking' && section.retake?.after ? section.retake : null;
}

async function sendRetake(address: SectionAddress, takeId: string, take: Take, sending: Sending): Promise<Retaken> {
  const { exam, attemptId, sectionKey } = address;
  const session = currentSession();
  let failure: unknown;
  const retaken = await deliver<Retaken>(
    { take },
    {
      async post(watch, isCopy) {
        // It may be this very recording that the gateway can't deal with.
        if (isCopy && hasCode(failure, 'server_error')) return { failure };
        sending.tell(null);
        try {
          const { retake } = await services.exam.uploadSpeaking(exam, attemptId, sectionKey, takeId, take, watch);
          return { comparison: retake };
        } catch (error) {
          failure = error;
          if (isWorthResending(error)) throw error;
          const comparison = mayBeUsed(error) && (await heldRetake(address).catch(() => null));
          return comparison ? { comparison, isEarlier: !isCopy } : { failure };
        }
      },
      async ask() {
        const comparison = await heldRetake(address);
        return comparison && { comparison };
      },
      isOver: () => session !== currentSession(),
      tell: (error) => sending.tell(problemOf(error)),
      pause: sending.pause,
    },
  );
  return retaken ?? {};
}

/** Records one answer anew, has it graded, and holds it against the first. */
export function useRetake(address: SectionAddress, retake: SpeakingRetake) {
  const key = `${address.attemptId}.${address.sectionKey}.${retake.takeId}`;
  const [comparison, setComparison] = useState<Comparison | undefined>(retake);
  const [problem, setProblem] = useState<Problem | null>(null);
  const [isGrading, setGrading] = useState(false);

  async function follow(outcome: Promise<Retaken>) {
    setGrading(true);
    const retaken = await outcome;
    setComparison(retaken.comparison);
    if (retaken.failure) setProblem(problemOf(retaken.failure));
    else setProblem(retaken.isEarlier ? 'exam.speaking.result.retakeUsed' : null);
    setGrading(false);
  }

  function send(take: Take) {
    const sending = { pause: createPause(), tell: setProblem };
    void follow(retakes.keep(key, sendRetake(address, retake.takeId, take, sending), sending));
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
  }

  function retry() {
    setProblem(null);
    retakes.find(key)?.content.pause.end();
  }

  return {
    ...hold,
    press,
    isGrading,
    secondsLeft: Math.ceil(MAX_TAKE_SECONDS - hold.elapsedMs / 1000),
    problem: hold.isInterrupted ? ('conversation.voice.interrupted' as const) : problem,
    comparison,
    /** While a recording waits for a better line. */
    retry: isGrading ? retry : undefined,
  };
}
