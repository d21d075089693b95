import { ownMember } from '@/core/own-member';
import { waitBriefly } from '@/core/wait';
import { gatewayNow, services } from '@/services';
import { errorCodeOf } from '@/services/errors';
import type { SpeakingSection, SpeakingTakeResult } from '@/services/http/exam/exam-speaking.records';
import { createUnderWay } from '@/shell/under-way';
import { type AttemptErrorKey, attemptErrorKey } from '../attempt-error';
import { secondsLeft } from '../clocks/deadline';
import { flattenSpeaking } from '../speaking/speaking-rules';
import { dropTake, hasArrived, keepTake, loadTake, type UnsentTake } from '../speaking/unsent-take';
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
  let isDeviceFull = false;

  /** Null when nobody ended it. */
  const pause = () => waitBriefly(new Promise<boolean>((resolve) => (endPause = resolve)), ASK_AGAIN_MS);

  /**
   * Near the section's end there is no time for doubts: a take that counts twice is better than one that is lost. Null
   * where the section has no deadline.
   */
  const secondsForDoubts = () => secondsLeft(exchange.getState().section.deadlineAt, gatewayNow() + LISTENING_MS);
  const isUrgent = () => secondsForDoubts() === 0;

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
    let asked: Promise<true> | null = null;
    let askedAt = 0;
    for (let isGivenUp = false; ; ) {
      const paused = pause();
      // One question at a time: on a dead connection each takes its time to fail.
      if (!asked) {
        askedAt = gatewayNow();
        asked = exchange.readAndSave().then(() => true);
      }
      // Null while the question hangs.
      const isAnswered = await waitBriefly(asked, ASK_AGAIN_MS).catch((error: unknown) => {
        news ??= error;
        return false;
      });
      if (isAnswered !== null) asked = null;
      if (!exchange.isOpen()) return { kind: 'closed' };
      // What it said before may not even name the question: follow-ups come with the answers to takes.
      const section = isAnswered ? findArrived(take) : null;
      if (section) return end(take, { kind: 'arrived', section });
      if (isLeft()) return { kind: 'left' };

      // An answer that was long on its way may be older than the arrival.
      const knownAt = isAnswered ? askedAt : gatewayNow();
      const isDue = Math.abs(knownAt - (take.sentAt ?? 0)) >= (isUrgent() ? ASK_AGAIN_MS : LISTENING_MS);
      if (isDue && isAnswered && isGivenUp) return end(take, { kind: 'dropped', error: null });
      if (isDue && (isAnswered ?? isUrgent())) return send(take);
      if (news) tell({ error: attemptErrorKey(news), isDeviceFull });
      news = undefined;
      isGivenUp = (await paused) ?? isGivenUp;
    }
  }

  async function awaitAnswer(take: UnsentTake, answer: Promise<SpeakingTakeResult>): Promise<TakeFate> {
    try {
      const seconds = secondsForDoubts();
      // A connection can hang for longer than the section lasts.
      const result = await (seconds === null ? answer : waitBriefly(answer, Math.max(LISTENING_MS, 1000 * seconds)));
      return result ? end(take, { kind: 'heard', result }) : settle(take);
    } catch (failure) {
      const error = ownMember<Refusal>(REFUSALS, errorCodeOf(failure) ?? '');
      return error ? end(take, { kind: 'dropped', error }) : settle(take, failure);
    }
  }

  async function keep(take: UnsentTake) {
    isDeviceFull = !(await keepTake(attemptId, key, take, exchange.isOpen).catch(() => false));
  }

  async function send(unsent: UnsentTake): Promise<TakeFate> {
    tell(null);
    const take = { ...unsent, sentAt: gatewayNow() };
    await keep(take);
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
    async goOn(take: UnsentTake): Promise<TakeFate> {
      const sent = uploads.find(nameOf(take));
      // The earlier visit may have found no room for it.
      await keep(take);
      return sent ? awaitAnswer(take, sent.answer) : settle(take);
    },
    /** Asks now. With `isGivenUp` the take is dropped once it can't arrive any more: the next one would pass for it. */
    hurry: (isGivenUp: boolean) => endPause(isGivenUp),
  };
}
