import { wait, waitBriefly } from '@/core/wait';
import { gatewayNow, services } from '@/services';
import { hasCode, leavesDoubt } from '@/services/errors';
import type { SpeakingSection, SpeakingTakeResult } from '@/services/http/exam/exam-speaking.records';
import { createUnderWay } from '@/shell/under-way';
import { secondsLeft } from '../clocks/deadline';
import { flattenSpeaking } from '../speaking/speaking-rules';
import { hasArrived, type UnsentTake } from '../speaking/unsent-take';
import { ASK_AGAIN_MS, type SectionExchange } from './section-exchange';

/** How long the gateway may still be listening to a take after the app has last heard of it. */
const ARRIVAL_MS = 10_000;
/** For a section without a deadline. No question to the gateway takes longer. */
const NO_HURRY_SECONDS = 60;

/** By attempt and section. The next visit waits for their end. */
const uploads = createUnderWay<SpeakingTakeResult>();

/** What became of a take. When the section is closed, the screen moves on and tells what didn't count. */
export type TakeFate =
  | { kind: 'heard'; result: SpeakingTakeResult }
  | { kind: 'arrived' | 'missing'; section: SpeakingSection }
  | { kind: 'closed' | 'left' }
  | { kind: 'failed'; failure: unknown };

/** Hands in the takes of a speaking section, one at a time. The gateway adds up those of a question. */
export function createTakeExchange(exam: string, attemptId: string, sectionKey: string, exchange: SectionExchange) {
  const thing = `${attemptId} ${sectionKey}`;
  const note = ({ before: { id } }: UnsentTake) => ({ [id]: new Date(gatewayNow()).toISOString() });

  /** Near the section's end there is no time for doubts: a take that counts twice is better than one that is lost. */
  const secondsForDoubts = () =>
    secondsLeft(exchange.getState().section.deadlineAt, gatewayNow() + ARRIVAL_MS) ?? NO_HURRY_SECONDS;

  /** If the gateway doesn't answer so soon, what it said last has to do. */
  async function look(take: UnsentTake, patienceSeconds: number): Promise<TakeFate> {
    try {
      await waitBriefly(exchange.ask(), 1000 * patienceSeconds);
    } catch (failure) {
      if (secondsForDoubts() > 0) return { kind: 'failed', failure };
    }
    const { section } = exchange.getState();
    if (!exchange.isOpen() || section.skill !== 'speaking') return { kind: 'closed' };
    const asked = flattenSpeaking(section).find(({ question }) => question.id === take.before.id)?.question;
    const isMissing = asked && !hasArrived(take, asked, exchange.latest());
    return { kind: isMissing ? 'missing' : 'arrived', section };
  }

  function mayStillArrive({ before: { id } }: UnsentTake): boolean {
    const heardOfAt = Date.parse(exchange.latest().handedIn?.[id] ?? '');
    return secondsForDoubts() > 0 && (uploads.find(thing) !== undefined || gatewayNow() < heardOfAt + ARRIVAL_MS);
  }

  /** A connection can hang for longer than the section lasts. So a take goes out once more while there is time. */
  async function upload({ take, before }: UnsentTake): Promise<SpeakingTakeResult> {
    const request = () => services.exam.uploadSpeaking(exam, attemptId, sectionKey, before.id, take);
    const first = request();
    if (!exchange.getState().section.deadlineAt) return first;
    const hasEnded = await waitBriefly(Promise.allSettled([first]), Math.max(ARRIVAL_MS, 1000 * secondsForDoubts()));
    return hasEnded || !exchange.isOpen() ? first : Promise.race([first, request()]);
  }

  return {
    /** Finds out what became of a take that nobody has heard of since it was sent. */
    async settle(take: UnsentTake, isWanted: () => boolean): Promise<TakeFate> {
      for (;;) {
        const fate = await look(take, Math.max(1, secondsForDoubts()));
        if (fate.kind !== 'missing' || !mayStillArrive(take)) return fate;
        const end = uploads.find(thing)?.answer ?? wait(ASK_AGAIN_MS);
        await waitBriefly(Promise.allSettled([end]), ASK_AGAIN_MS);
        if (!isWanted()) return { kind: 'left' };
      }
    },
    async send(take: UnsentTake): Promise<TakeFate> {
      if (!exchange.isOpen()) return { kind: 'closed' };
      try {
        const result = await exchange.handIn(note(take), () => uploads.keep(thing, upload(take), undefined));
        return { kind: 'heard', result };
      } catch (failure) {
        if (!leavesDoubt(failure) && !hasCode(failure, 'section_closed')) return { kind: 'failed', failure };
        // A proxy or a connection can give up long before the gateway is done.
        exchange.keep({ handedIn: note(take) });
        const fate = await look(take, 1);
        return fate.kind === 'missing' || fate.kind === 'failed' ? { kind: 'failed', failure } : fate;
      }
    },
  };
}
