import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { services } from '@/services';
import { hasCode, leavesDoubt, ServiceError } from '@/services/errors';
import type { SpeakingRetake } from '@/services/http/exam/exam-speaking.records';
import { currentSession } from '@/shell/session-end';
import { createUnderWay } from '@/shell/under-way';
import type { Take } from '@/sound/device.types';
import { RecorderError, TakeInterrupted } from '@/sound/recorder/recorder-error';
import { useScreenSeen } from '@/voice/use-screen-seen';
import { deadlineIn, useDeadline } from '../../runner/clocks/deadline';
import { MAX_TAKE_SECONDS } from '../../runner/speaking/speaking-rules';
import { mayBeUsed, reasonOf, type SectionAddress, sectionNow } from '../second-try';

type Comparison = Pick<SpeakingRetake, 'before' | 'after'>;
type Problem =
  | 'exam.errors.noSpeech'
  | 'conversation.voice.interrupted'
  | `exam.speaking.${'mic' | 'tooShort' | 'result.retakeLost' | 'result.retakeUsed'}`;
type Phase = 'idle' | 'opening' | 'recording' | 'uploading';

/** `isEarlier`: the gateway had taken another recording, and the comparison is that one's. */
type Retaken = { comparison: Comparison | undefined; isEarlier: boolean };

/** They go on when the review is closed, and the next visit tells how they ended. */
const retakes = createUnderWay<Retaken>({ untilForgotten: true });

function problemOf(error: unknown): Problem | null {
  if (error instanceof TakeInterrupted) return 'conversation.voice.interrupted';
  if (error instanceof RecorderError) return error.code === 'cancelled' ? null : 'exam.speaking.mic';
  if (hasCode(error, 'audio_quality')) return 'exam.errors.noSpeech';
  if (hasCode(error, 'too_short')) return 'exam.speaking.tooShort';
  // The exam's usual texts call the work safe, but this recording is kept nowhere.
  return reasonOf(error) === 'retake_used' ? 'exam.speaking.result.retakeUsed' : 'exam.speaking.result.retakeLost';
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
  const [deadline, setDeadline] = useState<string | null>(null);
  const [phase, showPhase] = useState<Phase>('idle');
  // Two presses can come before the next drawing.
  const now = useRef<Phase>('idle');
  const isInDoubt = useRef(false);
  const enter = (next: Phase) => {
    now.current = next;
    showPhase(next);
    setDeadline(next === 'recording' ? deadlineIn(MAX_TAKE_SECONDS) : null);
  };

  async function start() {
    retakes.forget(key);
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

  async function follow(outcome: () => Promise<Retaken>) {
    enter('uploading');
    try {
      const retaken = await outcome();
      setComparison(retaken.comparison);
      if (retaken.isEarlier) setProblem('exam.speaking.result.retakeUsed');
    } catch (error) {
      if (leavesDoubt(error)) isInDoubt.current = true;
      setProblem(problemOf(error));
    }
    enter('idle');
  }

  async function send() {
    const take = await services.recorder.stop();
    if (take.isCutOff) throw new TakeInterrupted();
    if (take.verdict === 'tooShort') throw new ServiceError('too_short');
    return retakes.keep(key, sendRetake(address, retake.takeId, take, isInDoubt.current));
  }

  const stop = async () => now.current === 'recording' && follow(send);

  const followSent = useEffectEvent(() => {
    const sent = retakes.find(key);
    if (sent && !retake.after) void follow(() => sent.answer);
  });
  useEffect(() => followSent(), []);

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
    if (isSeen || phase !== 'recording') return;
    giveUp(['recording']);
    setProblem('conversation.voice.interrupted');
  }, [isSeen, phase]);

  const secondsLeft = useDeadline(deadline, () => void stop());
  const press = () => void (now.current === 'idle' ? start() : stop());
  return { phase, secondsLeft, problem, comparison, press };
}
