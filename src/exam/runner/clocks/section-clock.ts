import type { ExamSection } from '@/services/http/exam/exam-attempt.records';
import { useScreenSeen } from '@/voice/use-screen-seen';
import { useActiveCountdown } from './active-countdown';
import { sendingLeadMs } from './answer-time';
import { useDeadline } from './deadline';

/** The seconds already used when the section opened, and who is told of more. */
type UsedTime = { initial: number; report: (seconds: number) => void };

type TimedSection = Pick<ExamSection, 'pausable' | 'minutes' | 'deadlineAt'>;

export const isPausable = ({ pausable, minutes }: TimedSection) => pausable && minutes > 0;

/** The seconds left to send the work of a section that runs to a deadline. */
export const useSecondsToSend = (section: TimedSection | null, onExpire = () => {}) =>
  useDeadline(section && !isPausable(section) ? section.deadlineAt : null, onExpire, sendingLeadMs);

/** The seconds left in a section, or null when it has no clock. Only a pausable section's clock stands when held or covered. */
export function useSectionClock(
  section: TimedSection,
  used: UsedTime,
  onExpire: () => void,
  isHeld = false,
): number | null {
  const isSeen = useScreenSeen();
  const limit = isPausable(section) ? section.minutes * 60 : null;
  const countdown = useActiveCountdown(limit, used.initial, used.report, onExpire, isHeld || !isSeen);
  const untilDeadline = useSecondsToSend(section, onExpire);
  return countdown ?? untilDeadline;
}
