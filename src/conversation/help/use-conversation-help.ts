import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { services } from '@/services';
import { logFailure } from '@/services/diagnostics-log';
import type { ReplySuggestion, WordLookup } from '@/services/http/conversation/conversation.records';
import { reviewSender } from '@/shell/sender/review-sender';
import { useReviewTime } from '../use-review-time';

export type HelpLoad<T> =
  { status: 'idle' | 'loading' } | { status: 'error'; error: unknown } | { status: 'ready'; data: T };
export type SaveState = 'idle' | 'saving' | 'saved' | 'failed';

type HelpOptions = {
  sessionId: string | undefined;
  /** Ideas are shown beside every line, without being asked for. */
  scaffold: boolean;
  /** The id of the partner's newest line. */
  lastAiId: string | undefined;
  /** It is the learner's turn. */
  active: boolean;
};

const IDLE = { status: 'idle' } as const;

/** Reply ideas for the partner's newest line, and the lookup of its words. */
export const useConversationHelp = (options: HelpOptions) => ({
  ...useReplyIdeas(options),
  ...useWordLookup(options.sessionId),
});

const settled = <T>(tag: string, request: Promise<T>): Promise<HelpLoad<T>> =>
  request.then(
    (data) => ({ status: 'ready', data }),
    (error: unknown) => {
      logFailure(tag, error);
      return { status: 'error', error };
    },
  );

function useReplyIdeas({ sessionId, scaffold, lastAiId, active }: HelpOptions) {
  // Line ids begin anew with each conversation.
  const line = JSON.stringify([sessionId, lastAiId]);
  const [slot, setSlot] = useState<{ line: string | null; load: HelpLoad<ReplySuggestion[]> }>({
    line: null,
    load: IDLE,
  });
  const [sheetOpen, setSheetOpen] = useState(false);
  const newest = useRef(0);
  const suggestions = slot.line === line ? slot.load : IDLE;

  function ask() {
    if (!sessionId) return;
    newest.current += 1;
    const mine = newest.current;
    setSlot({ line, load: { status: 'loading' } });
    void settled('conversation.suggestions', services.conversation.suggestions(sessionId)).then((load) => {
      if (mine === newest.current) setSlot({ line, load });
    });
  }

  // The open sheet would otherwise wait for good when a new line comes in under it.
  const isWanted = sheetOpen || (scaffold && active && lastAiId !== undefined);
  const isDue = isWanted && suggestions.status === 'idle';
  const askAhead = useEffectEvent(ask);
  useEffect(() => {
    if (isDue) askAhead();
  }, [isDue]);

  return {
    suggestions,
    sheetOpen,
    openSheet() {
      setSheetOpen(true);
      // The gateway counts each request as a use of ideas, so one that is on its way isn't made twice.
      if (suggestions.status === 'idle' || suggestions.status === 'error') ask();
    },
    closeSheet: () => setSheetOpen(false),
    retrySuggestions: ask,
  };
}

function useWordLookup(sessionId: string | undefined) {
  const [open, setOpen] = useState<{ word: string; lineId: string } | null>(null);
  const [lookup, setLookup] = useState<HelpLoad<WordLookup>>(IDLE);
  const [saved, setSaved] = useState<SaveState>('idle');
  /** An answer for an earlier word must not mark this one. */
  const newest = useRef(0);

  function lookUp(word: string, lineId: string) {
    if (!sessionId) return;
    newest.current += 1;
    const mine = newest.current;
    setLookup({ status: 'loading' });
    void settled('conversation.lookup', services.conversation.lookup(sessionId, word, lineId)).then((load) => {
      if (mine === newest.current) setLookup(load);
    });
  }

  const reviewTime = useReviewTime();

  function save({ wordId }: WordLookup) {
    if (!wordId) return;
    const mine = newest.current;
    setSaved('saving');
    const review = { wordId, rating: 'again', mode: 'card', at: reviewTime(wordId) } as const;
    void settled('conversation.saveWord', reviewSender.addCard(review)).then(({ status }) => {
      if (mine === newest.current) setSaved(status === 'ready' ? 'saved' : 'failed');
    });
  }

  return {
    word: open?.word ?? null,
    lookup,
    saved,
    save,
    openWord(word: string, lineId: string) {
      setOpen({ word, lineId });
      setSaved('idle');
      lookUp(word, lineId);
    },
    closeWord: () => setOpen(null),
    retryLookup() {
      if (open) lookUp(open.word, open.lineId);
    },
  };
}
