import { getTarget } from '@/core/target';
import type { BlockKind } from '@/services/constants';
import type { BlockResult } from '@/services/http/path/blocks.records';
import type { BlockAnswer } from '@/services/http/path/blocks-attempt.records';
import { onSessionEnd } from '@/shell/session-end';

export type SendAnswer = (answer: BlockAnswer, kind: BlockKind, seconds: number) => Promise<BlockResult>;
type Sent = { content: string; result: Promise<BlockResult> };

/** The answers on their way, by block. An essay takes a while to grade, and the learner may leave meanwhile. */
const underWay = new Map<string, Sent>();
onSessionEnd(() => underWay.clear());

/**
 * Wraps what sends the answers of one visit to a block. A learner who left while an answer was on its way, comes back
 * and sends the same one gets its result: a second attempt would count too.
 */
export function joinEarlierVisit(scope: string, key: string, send: SendAnswer): SendAnswer {
  const address = JSON.stringify([getTarget(), scope, key]);
  let earlier = underWay.get(address);
  earlier?.result.catch(() => {
    earlier = undefined;
  });

  return (answer, kind, seconds) => {
    const content = JSON.stringify(answer);
    const left = earlier;
    earlier = undefined;
    if (left?.content === content) return left.result;

    const sent = { content, result: send(answer, kind, seconds) };
    underWay.set(address, sent);
    const forget = () => {
      if (underWay.get(address) === sent) underWay.delete(address);
    };
    sent.result.then(forget, forget);
    return sent.result;
  };
}
