import { isGatewayTimeSure } from '@/services/gateway-clock';
import type { ExamSection } from '@/services/http/exam/exam-attempt.records';
import { useScreenSeen } from '@/voice/use-screen-seen';
import { useActiveCountdown } from './active-countdown';
import { sendingLeadMs } from './answer-time';
import { useDeadline } from './deadline';

/** The seconds already used when the section opened, and who is told of more. */
type UsedTime = { initial: number; report: (seconds: number) => void };

/** A section that is handed in too early is lost, and one that is late is closed by the gateway. */
export const GATEWAY_DEADLINE = { leadMs: sendingLeadMs, isSure: isGatewayTimeSure };

type TimedSection = Pick<ExamSection, 'pausable' | 'minutes' | 'deadlineAt'>;

export const isPausable = ({ pausable, minutes }: TimedSection) => pausable && minutes > 0;

/** The seconds left to send a section's work, for what has no part in submitting it. */
export const useSecondsToSend = (section: TimedSection | null) =>
  useDeadline(section && !isPausable(section) ? section.deadlineAt : null, () => {}, GATEWAY_DEADLINE);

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
  const untilDeadline = useDeadline(limit === null ? section.deadlineAt : null, onExpire, GATEWAY_DEADLINE);
  return countdown ?? untilDeadline;
}
