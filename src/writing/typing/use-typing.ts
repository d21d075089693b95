import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { type BlockKindProps, useBlockDraft, useSubmit } from '@/block-kit';
import { activeNow } from '@/core/active-time';
import type { BlockResult } from '@/services/http/path/blocks.records';
import { type Answers, answersToSend, holdsText, redone, startingAnswers, withAnswer } from './answers';
import type { TypingRecord } from './modes';
import type { PaneProps } from './panes/pane';

/** The learner's way through the items of a block: the answers, their draft, the time on each, and the grade. */
export function useTyping(block: TypingRecord, submit: BlockKindProps<'typing'>['submit']) {
  const { initial, save } = useBlockDraft();
  const [answers, showAnswers] = useState(() => startingAnswers(block.items, initial));
  // The way on may be pressed before the last key has been drawn.
  const newest = useRef(answers);
  const [position, setPosition] = useState(0);
  const [result, setResult] = useState<BlockResult | null>(null);
  const [openedAt] = useState(activeNow);
  const shownSince = useRef(openedAt);
  const hasDraft = useRef(false);
  const { send, isSending, failure } = useSubmit(submit);
  const isLast = position === block.items.length - 1;

  const keep = useEffectEvent((current: Answers) => {
    const isWorthIt = holdsText(current);
    if (isWorthIt || hasDraft.current) save(isWorthIt ? { answers: current } : null);
    hasDraft.current = isWorthIt;
  });
  useEffect(() => {
    if (!result) keep(answers);
  }, [answers, result]);

  function setAnswers(next: Answers) {
    newest.current = next;
    showAnswers(next);
  }
  /** Books the time on the item that is being left. */
  function leave(mark?: { skipped: boolean }): Answers {
    const now = activeNow();
    const spent = Math.max(0, now - shownSince.current);
    shownSince.current = now;
    const left = withAnswer(newest.current, position, ({ ms }) => ({ ms: ms + spent, ...mark }));
    setAnswers(left);
    return left;
  }
  async function advance(skipped: boolean) {
    const left = leave({ skipped });
    if (!isLast) return setPosition(position + 1);
    const graded = await send({ items: answersToSend(block, left) });
    if (!graded) return;
    // What was typed while the answers were on their way hasn't been graded, and must not stand as right in a redo.
    setAnswers(left);
    setResult(graded);
  }
  const patch: PaneProps['onChange'] = (change) =>
    setAnswers(withAnswer(newest.current, position, (answer) => ({ ...change(answer), skipped: false })));

  return {
    answers,
    position,
    isLast,
    result,
    isSending,
    failure,
    patch,
    next: () => void advance(false),
    skip: () => void advance(true),
    back() {
      leave();
      setPosition(position - 1);
    },
    redo(places: readonly number[]) {
      shownSince.current = activeNow();
      setAnswers(redone(answers, places));
      setPosition(places[0] ?? 0);
      setResult(null);
    },
  };
}
