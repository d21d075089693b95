import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { services } from '@/services';
import { hasCode, leavesDoubt } from '@/services/errors';
import type { SpeakingRetake } from '@/services/http/exam/exam-speaking.records';
import { currentSession } from '@/shell/session-end';
import { createUnderWay } from '@/shell/under-way';
import type { Take } from '@/sound/device.types';
import { isCancelled } from '@/sound/recorder/recorder-error';
import { useHoldToRecord } from '@/voice/listening/hold-to-record';
import { takeErrorKey } from '../../exam-error';
import { MAX_TAKE_SECONDS } from '../../runner/speaking/speaking-rules';
import { mayBeUsed, reasonOf, type SectionAddress, sectionNow } from '../second-try';

type Comparison = Pick<SpeakingRetake, 'before' | 'after'>;
type Problem = ReturnType<typeof takeErrorKey> | `exam.speaking.result.${'retakeLost' | 'retakeUsed'}`;

/** `isEarlier`: the gateway had taken another recording, and the comparison is that one's. */
type Retaken = { comparison: Comparison | undefined; isEarlier: boolean };

/** They go on when the review is closed, and the next visit tells how they ended. */
const retakes = createUnderWay<Retaken>({ untilForgotten: true });

function problemOf(error: unknown): Problem | null {
  if (isCancelled(error)) return null;
  if (reasonOf(error) === 'retake_used') return 'exam.speaking.result.retakeUsed';
  // The exam's usual texts call the work safe, but this recording is kept nowhere.
  return hasCode(error, 'network') ? 'exam.speaking.result.retakeLost' : takeErrorKey(error);
}

async function heldRetake(address: SectionAddress): Promise<Comparison | undefined> {
  const section = await sectionNow(address);
  return section?.skill === 'speaking' && section.retake?.after ? section.retake : undefined;
}

async function sendRetake(address: SectionAddress, takeId: string, take: Take, isRepeat: boolean): Promise<Retaken> {
  const session = currentSession();
  const earlier = isRepeat ? await heldRetake(address) : undefined;
  if (earlier || session !== currentSession()) return { comparison: earlier, isEarlier: true };
  try {
    const { exam, attemptId, sectionKey } = address;
    const { retake } = await services.exam.uploadSpeaking(exam, attemptId, sectionKey, takeId, take, true);
    return { comparison: retake, isEarlier: false };
  } catch (error) {
    const comparison = mayBeUsed(error) ? await heldRetake(address) : undefined;
    if (!comparison) throw error;
    return { comparison, isEarlier: !leavesDoubt(error) };
  }
}

/** Records one answer anew, has it graded, and holds it against the first. */
export function useRetake(address: SectionAddress, retake: SpeakingRetake) {
  const key = `${address.attemptId}.${address.sectionKey}.${retake.takeId}`;
  const [comparison, setComparison] = useState<Comparison | undefined>(retake);
  const [problem, setProblem] = useState<Problem | null>(null);
  const [isGrading, setGrading] = useState(false);
  const isInDoubt = useRef(false);

  async function follow(outcome: () => Promise<Retaken>) {
    setGrading(true);
    try {
      const retaken = await outcome();
      setComparison(retaken.comparison);
      if (retaken.isEarlier) setProblem('exam.speaking.result.retakeUsed');
    } catch (error) {
      if (leavesDoubt(error)) isInDoubt.current = true;
      setProblem(problemOf(error));
    }
    setGrading(false);
  }

  const send = (take: Take) => retakes.keep(key, sendRetake(address, retake.takeId, take, isInDoubt.current));

  const followSent = useEffectEvent(() => {
    const sent = retakes.find(key);
    if (sent && !retake.after) void follow(() => sent.answer);
  });
  useEffect(() => followSent(), []);

  // There is only one retake, so one that was cut off isn't sent.
  const hold = useHoldToRecord({
    maxMs: MAX_TAKE_SECONDS * 1000,
    recorder: services.recorder,
    onComplete: (_durationMs, take) => void follow(() => send(take)),
    onTooShort: () => setProblem('exam.speaking.tooShort'),
    onError: (error) => setProblem(problemOf(error)),
  });
  function press() {
    if (!hold.start()) return;
    retakes.forget(key);
    setProblem(null);
  }

  return {
    ...hold,
    press,
    isGrading,
    secondsLeft: Math.ceil(MAX_TAKE_SECONDS - hold.elapsedMs / 1000),
    problem: hold.isInterrupted ? ('conversation.voice.interrupted' as const) : problem,
    comparison,
  };
}
