import { ownMember } from '@/core/own-member';
import { waitBriefly } from '@/core/wait';
import { gatewayNow, services } from '@/services';
import { errorCodeOf } from '@/services/errors';
import type { SpeakingSection, SpeakingTakeResult } from '@/services/http/exam/exam-speaking.records';
import { createUnderWay } from '@/shell/under-way';
import { type AttemptErrorKey, attemptErrorKey } from '../attempt-error';
import { secondsLeft } from '../clocks/deadline';
import { flattenSpeaking } from '../speaking/speaking-rules';
import { dropTake, hasArrived, isKept, keepTake, loadTake, type UnsentTake } from '../speaking/unsent-take';
import { ASK_AGAIN_MS, type SectionExchange } from './section-exchange';

/** So long after a take went out the gateway may still be listening to it, though nobody waits for its answer. */
const LISTENING_MS = 10_000;

/** The same take would only be refused again. */
const REFUSALS = {
  audio_quality: 'exam.errors.noSpeech',
  too_short: 'exam.speaking.tooShort',
  turn_too_long: 'exam.attempt.takeRefused',
  validation_error: 'exam.attempt.takeRefused',
} as const;
export type Refusal = (typeof REFUSALS)[keyof typeof REFUSALS];

/** What became of a take. When the section is closed, the screen moves on and tells what didn't count. */
export type TakeFate =
  | { kind: 'heard'; result: SpeakingTakeResult }
  | { kind: 'arrived'; section: SpeakingSection }
  | { kind: 'dropped'; error: Refusal | null }
  | { kind: 'closed' | 'left' };

/** By attempt, section and when it went out. The next visit waits for the same answer. */
const uploads = createUnderWay<SpeakingTakeResult>();

type Trouble = { error: AttemptErrorKey; isDeviceFull: boolean };

/**
 * Takes what was said to the gateway. A take that isn't answered goes out again, unless its question shows that it has
 * arrived: the gateway adds up the takes of a question. That ends only when the section is closed, or with the visit,
 * and then the next one goes on. `tell` hears when a take goes out, and what keeps it here.
 */
export function createTakeExchange(
  exam: string,
  attemptId: string,
  exchange: SectionExchange,
  isLeft: () => boolean,
  tell: (trouble: Trouble | null) => void,
) {
  const { key } = exchange.getState().section;
  let endPause: (isGivenUp: boolean) => void = () => {};

  const pause = () =>
    new Promise<boolean>((resolve) => {
      endPause = resolve;
      setTimeout(() => resolve(false), ASK_AGAIN_MS);
    });

  /** Near the section's end there is no time for doubts: a take that counts twice is better than one that is lost. */
  const isUrgent = () => secondsLeft(exchange.getState().section.deadlineAt, gatewayNow() + LISTENING_MS) === 0;

  const nameOf = ({ sentAt }: UnsentTake) => `${attemptId} ${key} ${sentAt}`;

  function end(take: UnsentTake, fate: TakeFate): TakeFate {
    dropTake(attemptId, key, take);
    return fate;
  }

  /** The section in which the gateway has this take, or null. */
  function findArrived(take: UnsentTake): SpeakingSection | null {
    const { section } = exchange.getState();
    if (section.skill !== 'speaking') return null;
    const slot = flattenSpeaking(section).find(({ question }) => question.id === take.before.id);
    return !slot || hasArrived(take, slot.question) ? section : null;
  }

  /** Asks until the gateway has a take whose answer didn't come, or it is time to send it again. */
  async function settle(take: UnsentTake, failure?: unknown): Promise<TakeFate> {
    let news = failure;
    for (let isGivenUp = false; ; ) {
      const paused = pause();
      const asked = exchange.readAndSave().then(() => true);
      // Null when the question hangs, as it does for a while where the connection was lost.
      const isAnswered = await waitBriefly(asked, ASK_AGAIN_MS).catch((error: unknown) => {
        news ??= error;
        return false;
      });
      if (!exchange.isOpen()) return { kind: 'closed' };
      // What it said before may not even name the question: follow-ups come with the answers to takes.
      const section = isAnswered ? findArrived(take) : null;
      if (section) return end(take, { kind: 'arrived', section });
      if (isLeft()) return { kind: 'left' };
      if (isAnswered && isGivenUp) return end(take, { kind: 'dropped', error: null });

      const isDue = Math.abs(gatewayNow() - (take.sentAt ?? 0)) >= (isUrgent() ? ASK_AGAIN_MS : LISTENING_MS);
      if (isDue && (isAnswered ?? isUrgent())) return send(take);
      if (news) tell({ error: attemptErrorKey(news), isDeviceFull: !isKept(attemptId, key, take) });
      news = undefined;
      isGivenUp = await paused;
    }
  }

  async function awaitAnswer(take: UnsentTake, answer: Promise<SpeakingTakeResult>): Promise<TakeFate> {
    try {
      const result = await (isUrgent() ? waitBriefly(answer, LISTENING_MS) : answer);
      return result ? end(take, { kind: 'heard', result }) : settle(take);
    } catch (failure) {
      const error = ownMember<Refusal>(REFUSALS, errorCodeOf(failure) ?? '');
      return error ? end(take, { kind: 'dropped', error }) : settle(take, failure);
    }
  }

  async function send(unsent: UnsentTake): Promise<TakeFate> {
    tell(null);
    const take = { ...unsent, sentAt: gatewayNow() };
    await keepTake(attemptId, key, take, exchange.isOpen).catch(() => undefined);
    const answer = services.exam.uploadSpeaking(exam, attemptId, key, take.before.id, take.take);
    return awaitAnswer(take, uploads.keep(nameOf(take), answer, undefined));
  }

  return {
    send,
    /** What an earlier visit left on its way. */
    findLeft(): UnsentTake | null {
      const take = loadTake(attemptId, key);
      if (!take || !findArrived(take)) return take;
      dropTake(attemptId, key, take);
      return null;
    },
    goOn(take: UnsentTake): Promise<TakeFate> {
      const sent = uploads.find(nameOf(take));
      return sent ? awaitAnswer(take, sent.answer) : settle(take);
    },
    /** Asks now. With `isGivenUp` the take is dropped, unless the gateway has it: the next one would pass for it. */
    hurry: (isGivenUp: boolean) => endPause(isGivenUp),
  };
}
