import { getTarget } from '@/core/target';
import { onSessionEnd } from './session-end';

/**
 * Remembers requests until they are answered, each under the thing that it changes: a block, a section, a conversation
 * by its session. A request outlives the screen that sent it, and whoever comes back to the thing finds it here.
 * `untilForgotten` keeps an answered one too, for a visit that comes later and tells how it ended.
 */
export function createUnderWay<Answer, Content = void>({ untilForgotten = false } = {}) {
  /** `since`: when it was sent, by `performance.now()`. */
  type Sent = { answer: Promise<Answer>; content: Content; since: number };
  const requests = new Map<string, Sent>();
  onSessionEnd(() => requests.clear());

  // Two languages may name their units and checks alike.
  const keyOf = (thing: string) => `${getTarget()} ${thing}`;

  /** `content` is what was sent, for those who want to know whether theirs is the same. */
  function keep(thing: string, answer: Promise<Answer>, content: Content): Promise<Answer> {
    const key = keyOf(thing);
    const sent = { answer, content, since: performance.now() };
    requests.set(key, sent);
    const forget = () => {
      if (!untilForgotten && requests.get(key) === sent) requests.delete(key);
    };
    answer.then(forget, forget);
    return answer;
  }

  return {
    find: (thing: string) => requests.get(keyOf(thing)),
    /** The answers to all things whose name begins so, by the rest of it. */
    answersOf(start: string): ReadonlyMap<string, Promise<Answer>> {
      const begin = keyOf(start);
      const found = [...requests].filter(([key]) => key.startsWith(begin));
      return new Map(found.map(([key, { answer }]) => [key.slice(begin.length), answer]));
    },
    keep,
    /** Sends one request at a time: who asks for it meanwhile gets the same answer. */
    join: (thing: string, request: () => Promise<Answer>, content: Content) =>
      requests.get(keyOf(thing))?.answer ?? keep(thing, request(), content),
    forget: (thing: string) => void requests.delete(keyOf(thing)),
  };
}
