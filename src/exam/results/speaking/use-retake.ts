import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { services } from '@/services';
import type { Take } from '@/services/device.types';
import { RecorderError } from '@/services/errors';
import type { SpeakingRetake } from '@/services/http/exam/exam-speaking.records';
import { useScreenSeen } from '@/voice/use-screen-seen';
import { type ExamErrorKey, examErrorKey } from '../../exam-error';
import { deadlineIn, useDeadline } from '../../runner/clocks/deadline';
import { MAX_TAKE_SECONDS } from '../../runner/speaking/speaking-rules';
import { type SectionAddress, sectionAfterFailure } from '../second-try';

export type Comparison = Pick<SpeakingRetake, 'before' | 'after'>;
type Problem = ExamErrorKey | 'exam.speaking.mic' | 'exam.speaking.tooShort';
type Phase = 'idle' | 'opening' | 'recording' | 'uploading';

function problemOf(error: unknown): Problem | null {
  if (!(error instanceof RecorderError)) return examErrorKey(error);
  return error.code === 'cancelled' ? null : 'exam.speaking.mic';
}

async function sendRetake(address: SectionAddress, takeId: string, take: Take): Promise<Comparison | undefined> {
  try {
    const { exam, attemptId, sectionKey } = address;
    return (await services.exam.uploadSpeaking(exam, attemptId, sectionKey, takeId, take)).retake;
  } catch (error) {
    const section = await sectionAfterFailure(error, address);
    if (section?.skill === 'speaking' && section.retake?.after) return section.retake;
    throw error;
  }
}

/** Records one answer anew, has it graded, and holds it against the first. */
export function useRetake(address: SectionAddress, retake: SpeakingRetake) {
  const [comparison, setComparison] = useState<Comparison | undefined>(retake);
  const [problem, setProblem] = useState<Problem | null>(null);
  const [deadline, setDeadline] = useState<string | null>(null);
  const [phase, showPhase] = useState<Phase>('idle');
  // Two presses can come before the next drawing.
  const now = useRef<Phase>('idle');
  const enter = (next: Phase) => {
    now.current = next;
    showPhase(next);
    setDeadline(next === 'recording' ? deadlineIn(MAX_TAKE_SECONDS) : null);
  };

  async function start() {
    setProblem(null);
    enter('opening');
    try {
      await services.recorder.start();
      if (now.current === 'opening') enter('recording');
    } catch (error) {
      setProblem(problemOf(error));
      enter('idle');
    }
  }

  async function stop() {
    if (now.current !== 'recording') return;
    enter('uploading');
    try {
      const take = await services.recorder.stop();
      if (take.verdict === 'tooShort') setProblem('exam.speaking.tooShort');
      else setComparison(await sendRetake(address, retake.takeId, take));
    } catch (error) {
      setProblem(problemOf(error));
    }
    enter('idle');
  }

  // There is only one retake, so one that was cut off isn't sent.
  const giveUp = useEffectEvent((phases: readonly Phase[]) => {
    if (!phases.includes(now.current)) return;
    enter('idle');
    services.recorder.cancel().catch(() => undefined);
  });
  useEffect(() => () => giveUp(['opening', 'recording']), []);
  // While it opens, the system's own question about the microphone may lie over the app.
  const isSeen = useScreenSeen();
  useEffect(() => {
    if (!isSeen && phase === 'recording') giveUp(['recording']);
  }, [isSeen, phase]);

  const secondsLeft = useDeadline(deadline, () => void stop());
  const press = () => void (now.current === 'idle' ? start() : stop());
  return { phase, secondsLeft, problem, comparison, press };
}
