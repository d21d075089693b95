import { services } from '@/services';
import type { TurnTiming } from '@/services/diagnostics.types';
import { logFailure } from '@/services/diagnostics-log';
import { hasCode, leavesDoubt } from '@/services/errors';
import type { TurnOutcome } from '@/services/http/conversation/conversation.records';
import type { SpokenLanguage } from '@/services/http/conversation/conversation.types';
import type { Take } from '@/sound/device.types';
import { beforeResend, FAST_FAIL_MS } from './failures';
import { newRequestId } from './ids';
import { type LiveUpload, liveOrFile } from './live/live-turn';

/** Posts the times of a turn, with how its reply began to sound. Only the first call counts. */
export type ReportTiming = (play?: TurnTiming['play']) => void;

type Attempt = {
  /** When the learner finished speaking; all times count from there. */
  releasedAt: number;
  spoken: SpokenLanguage | undefined;
  live?: LiveUpload;
  /** Asked before the take is sent once more. */
  isWanted: () => boolean;
};

/** One take on its way to the gateway, through as many attempts as the learner asks for. */
export function createSpokenTurn(sessionId: string, take: Take) {
  /** The id of a request that the gateway may have counted, though it failed. The take keeps that id. */
  let unansweredId: string | null = null;

  async function send({ releasedAt, spoken, live, isWanted }: Attempt) {
    const sinceRelease = () => Date.now() - releasedAt;
    const takeMs = sinceRelease();
    let requestId = live?.requestId ?? unansweredId ?? newRequestId('t');
    let sentMs: number | undefined;
    let isLive = live !== undefined;

    function upload() {
      const onSent = () => {
        sentMs = sinceRelease();
      };
      return services.conversation.submitTurn(sessionId, take, { requestId, onSent }, spoken);
    }

    async function sendFile(): Promise<TurnOutcome> {
      const startedAt = Date.now();
      try {
        return await upload();
      } catch (error) {
        if (!hasCode(error, 'network') || Date.now() - startedAt >= FAST_FAIL_MS) throw error;
        unansweredId = requestId;
        await beforeResend();
        if (!isWanted()) throw error;
        return upload();
      }
    }

    const answer = live
      ? liveOrFile(live, sendFile, (fallback) => {
          if (fallback.reason === 'network') unansweredId = requestId;
          else requestId = newRequestId('t');
          if (!isWanted()) throw fallback;
          logFailure('conversation.live', fallback);
          isLive = false;
        })
      : sendFile();
    const outcome = await answer.catch((error: unknown) => {
      if (leavesDoubt(error)) unansweredId = requestId;
      throw error;
    });
    if (isLive && live?.sentAt) sentMs = Math.max(takeMs, live.sentAt - releasedAt);
    return { outcome, report: timingReport({ requestId, takeMs, sentMs, responseMs: sinceRelease() }, sinceRelease) };
  }

  return { sessionId, take, send, mayHaveCounted: () => unansweredId !== null };
}

export type SpokenTurn = ReturnType<typeof createSpokenTurn>;

function timingReport(timing: TurnTiming, sinceRelease: () => number): ReportTiming {
  let isPosted = false;
  return (play) => {
    // A reply whose audio breaks off begins a second time, in the phone's voice.
    if (isPosted) return;
    isPosted = true;
    const playMs = play === 'ai' || play === 'device' ? sinceRelease() : undefined;
    services.diagnostics.timing({ ...timing, playMs, play }).catch(() => {});
  };
}
