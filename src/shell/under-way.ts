import { onSessionEnd } from './session-end';

/**
 * Remembers requests until they are answered, each under the thing that it changes: a block, a section, a conversation
 * by its session. A request outlives the screen that sent it, and whoever comes back to the thing finds it here.
 */
export function createUnderWay<Answer, Content = undefined>() {
  type Sent = { answer: Promise<Answer>; content: Content };
  const requests = new Map<string, Sent>();
  onSessionEnd(() => requests.clear());

  function keep(thing: string, answer: Promise<Answer>, content: Content): Promise<Answer> {
    const sent = { answer, content };
    requests.set(thing, sent);
    const forget = () => {
      if (requests.get(thing) === sent) requests.delete(thing);
    };
    answer.then(forget, forget);
    return answer;
  }

  return {
    find: (thing: string) => requests.get(thing),
    /** `content` is what was sent, for those who want to know whether theirs is the same. */
    keep,
    /** Sends one request at a time: who asks for it meanwhile gets the same answer. */
    join: (thing: string, request: () => Promise<Answer>, content: Content) =>
      requests.get(thing)?.answer ?? keep(thing, request(), content),
  };
}
