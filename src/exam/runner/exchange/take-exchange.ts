import { ownMember } from '@/core/own-member';
import { gatewayNow, services } from '@/services';
import { errorCodeOf, hasCode } from '@/services/errors';
import type { SpeakingSection, SpeakingTakeResult } from '@/services/http/exam/exam-speaking.records';
import { createUnderWay } from '@/shell/under-way';
import { type AttemptErrorKey, attemptErrorKey } from '../attempt-error';
import { createPause, deliver } from '../speaking/deliver';
import { flattenSpeaking } from '../speaking/speaking-rules';
import { dropTake, hasArrived, keepTake, loadTake, noteLeft, type UnsentTake } from '../speaking/unsent-take';
import type { SectionExchange } from './section-exchange';

/** The same take would only be refused again. */
const REFUSALS = {
  audio_quality: 'exam.errors.noSpeech',
  too_short: 'exam.speaking.tooShort',
  turn_too_long: 'exam.attempt.takeRefused',
  validation_error: 'exam.attempt.takeRefused',
} as const;
export type Refusal = (typeof REFUSALS)[keyof typeof REFUSALS];

/** What became of a take. */
export type TakeFate =
  | { kind: 'heard'; result: SpeakingTakeResult }
  | { kind: 'arrived'; section: SpeakingSection }
  | { kind: 'dropped'; error: Refusal | null };

/** By attempt, section and take. The next visit waits for the same answer. */
const uploads = createUnderWay<SpeakingTakeResult, UnsentTake>();

/** How long the gateway listened to the take that it heard last. Before the first one, it may be a slow gateway. */
let listenedMs = 15_000;

type Trouble = { error: AttemptErrorKey; isDeviceFull: boolean };

/**
 * Takes what was said to the gateway. That ends only when the section is closed, or with the visit, and then the next
 * one goes on. `tell` hears when a take goes out, and what keeps it here.
 */
export function createTakeExchange(
  exam: string,
  attemptId: string,
  exchange: SectionExchange,
  isLeft: () => boolean,
  tell: (trouble: Trouble | null) => void,
) {
  const { key } = exchange.getState().section;
  const pause = createPause();
  let isGivenUp = false;
  let isDeviceFull = false;

  const nameOf = ({ recordedAt }: UnsentTake) => `${attemptId} ${key} ${recordedAt}`;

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

  async function keep(take: UnsentTake) {
    const store = () => keepTake(attemptId, key, take, exchange.isOpen).catch(() => false);
    isDeviceFull = !(noteLeft(attemptId, key, take) || (await store()));
  }

  async function fateOf(take: UnsentTake, answer: Promise<SpeakingTakeResult>): Promise<TakeFate> {
    try {
      const result = await answer;
      if (take.leftAt) listenedMs = gatewayNow() - take.leftAt;
      return end(take, { kind: 'heard', result });
    } catch (failure) {
      const error = ownMember<Refusal>(REFUSALS, errorCodeOf(failure) ?? '');
      if (error) return end(take, { kind: 'dropped', error });
      if (hasCode(failure, 'section_closed')) await exchange.readAndSave().catch(() => null);
      throw failure;
    }
  }

  const bring = (take: UnsentTake, sent?: Promise<SpeakingTakeResult>) =>
    deliver<TakeFate>(
      take,
      {
        async post(watch) {
          if (isGivenUp) return end(take, { kind: 'dropped', error: null });
          tell(null);
          await keep(take);
          const answer = services.exam.uploadSpeaking(exam, attemptId, key, take.before.id, take.take, watch);
          return fateOf(take, uploads.keep(nameOf(take), answer, take));
        },
        noteLeft: () => noteLeft(attemptId, key, take),
        async ask() {
          await exchange.readAndSave();
          const section = exchange.isOpen() && findArrived(take);
          return section ? end(take, { kind: 'arrived', section }) : null;
        },
        endsAt: () => Date.parse(exchange.getState().section.deadlineAt ?? '') || Number.POSITIVE_INFINITY,
        listensMs: () => listenedMs,
        isOver: () => isLeft() || !exchange.isOpen(),
        tell: (failure) => tell({ error: attemptErrorKey(failure), isDeviceFull }),
        pause,
      },
      sent && fateOf(take, sent),
    );

  return {
    send(recorded: Pick<UnsentTake, 'take' | 'before'>) {
      isGivenUp = false;
      return bring({ ...recorded, recordedAt: gatewayNow() });
    },
    /** What an earlier visit left on its way. */
    findLeft(): UnsentTake | null {
      const take = loadTake(attemptId, key);
      if (!take || !findArrived(take)) return take;
      dropTake(attemptId, key, take);
      return null;
    },
    async goOn(left: UnsentTake) {
      const sent = uploads.find(nameOf(left));
      const take = sent?.content ?? left;
      // The earlier visit may have found no room for it.
      await keep(take);
      return bring(take, sent?.answer);
    },
    /**
     * The learner presses on. A take that is given up is dropped as soon as it can't arrive any more: the next one would
     * pass for it.
     */
    hurry(givesUp: boolean) {
      isGivenUp = givesUp;
      pause.end();
    },
  };
}
