import { useEffect, useRef, useState } from 'react';
import { services } from '@/services';
import { logFailure } from '@/services/diagnostics-log';
import type { WordListPage, WordStatus } from '@/services/http/vocabulary/vocab.records';
import type { WordListQuery } from '@/services/http/vocabulary/vocab.types';
import { afterReviews } from '@/shell/sender/review-sender';

const PAGE = 50;
/** More aren't given at once. */
const MOST = 200;
const TYPING_MS = 300;

export type WordFilter = Pick<WordListQuery, 'tier' | 'ext'>;

/** Each new record is a request for a first page, also with the same values. */
type Asked = { status: WordStatus; query: string };
type Loaded = Pick<WordListPage, 'items'> & { offset: number; hasMore: boolean };
type Failed = { status: 'error'; error: unknown };
type Answer = { asked: Asked; list: Loaded | Failed; counts?: WordListPage['counts'] };

const LOADING = { status: 'loading' } as const;

const ask = ({ status, query }: Asked, filter: WordFilter, part: Pick<WordListQuery, 'limit' | 'offset'>) =>
  services.vocab.words(status, { ...part, query, ...filter });

/** The words of one status, page by page. An answer counts only while its list is the one that is asked for. */
export function useWordList(firstStatus: WordStatus, { tier, ext }: WordFilter) {
  const [asked, setAsked] = useState<Asked>({ status: firstStatus, query: '' });
  const [answer, setAnswer] = useState<Answer | null>(null);
  /** The list in whose place another is on its way. */
  const [outgoing, setOutgoing] = useState<Loaded | null>(null);
  const pageUnderWay = useRef<Loaded | null>(null);
  const typing = useRef<ReturnType<typeof setTimeout>>(undefined);
  const list = answer?.asked === asked ? answer.list : LOADING;

  useEffect(() => {
    let isWanted = true;
    // Those of a lesson that has led here may still be on their way.
    afterReviews(() => ask(asked, { tier, ext }, { limit: PAGE })).then(
      (page) => {
        if (isWanted) setAnswer({ asked, list: listOf(page), counts: page.counts });
      },
      (error: unknown) => {
        logFailure('vocab.words', error);
        // The counts of the list before it stay.
        if (isWanted) setAnswer((now) => ({ asked, list: { status: 'error', error }, counts: now?.counts }));
      },
    );
    return () => {
      isWanted = false;
    };
  }, [asked, tier, ext]);
  useEffect(() => () => clearTimeout(typing.current), []);

  /** What is shown stays until then. */
  async function replace(shown: Loaded, coming: Promise<Partial<Answer>>) {
    setOutgoing(shown);
    const next = await coming;
    setOutgoing((now) => (now === shown ? null : now));
    setAnswer((now) => (now?.list === shown ? { ...now, ...next } : now));
  }

  function showMore() {
    if ('status' in list || pageUnderWay.current === list) return;
    pageUnderWay.current = list;
    const longer = ask(asked, { tier, ext }, { limit: PAGE, offset: list.offset }).then(
      (page) => ({ list: withPage(list, page) }),
      (error: unknown) => {
        logFailure('vocab.words.more', error);
        return { list: { status: 'error' as const, error } };
      },
    );
    void replace(list, longer);
  }

  /** Reads as many words anew as are shown. Without a connection these stay. */
  function refresh() {
    if ('status' in list) return;
    const limit = Math.min(MOST, Math.max(PAGE, list.offset));
    const newer = afterReviews(() => ask(asked, { tier, ext }, { limit })).then(
      (page) => ({ list: listOf(page), counts: page.counts }),
      (error: unknown) => {
        logFailure('vocab.words', error);
        return {};
      },
    );
    void replace(list, newer);
  }

  return {
    ...asked,
    list,
    counts: answer?.counts,
    // A list that is being read anew would take the next page's words away again.
    isGrowing: outgoing !== null && outgoing === list,
    showMore,
    refresh,
    open: (status: WordStatus) => setAsked(({ query }) => ({ status, query })),
    search(text: string) {
      const query = text.trim();
      clearTimeout(typing.current);
      typing.current = setTimeout(
        () => setAsked((before) => (before.query === query ? before : { status: before.status, query })),
        TYPING_MS,
      );
    },
  };
}

const listOf = ({ items, nextOffset }: WordListPage): Loaded => ({
  items,
  offset: items.length,
  hasMore: nextOffset !== null,
});

// A word that was studied since the last page moves the others, and one of them may come a second time.
function withPage(list: Loaded, { items, nextOffset }: WordListPage): Loaded {
  const shown = new Set(list.items.map(({ id }) => id));
  return {
    items: [...list.items, ...items.filter(({ id }) => !shown.has(id))],
    offset: list.offset + items.length,
    hasMore: nextOffset !== null,
  };
}
