import { useEffect, useRef, useState } from 'react';
import { services } from '@/services';
import { logFailure } from '@/services/diagnostics-log';
import type { WordListPage, WordStatus } from '@/services/http/vocabulary/vocab.records';
import type { WordListQuery } from '@/services/http/vocabulary/vocab.types';
import { reviewSender } from '@/shell/sender/review-sender';

const PAGE = 50;
/** More aren't given at once. */
const MOST = 200;
const TYPING_MS = 300;

export type WordFilter = Pick<WordListQuery, 'tier' | 'ext'>;

/**
 * Each new record is a request for a first page, also with the same values. With `again`, as many words as are shown,
 * which stay until the answer comes.
 */
type Asked = { status: WordStatus; query: string; again?: number };
type Loaded = Pick<WordListPage, 'items'> & { offset: number; hasMore: boolean };

/** The words of one status, page by page. An answer counts only while its list is the one that is asked for. */
export function useWordList(firstStatus: WordStatus, { tier, ext }: WordFilter) {
  const [asked, setAsked] = useState<Asked>({ status: firstStatus, query: '' });
  const [answer, setAnswer] = useState<{ asked: Asked; list: Loaded | 'error' } | null>(null);
  const [counts, setCounts] = useState<WordListPage['counts'] | null>(null);
  const [awaited, setAwaited] = useState<Loaded | null>(null);
  const pageUnderWay = useRef<Loaded | null>(null);
  const typing = useRef<ReturnType<typeof setTimeout>>(undefined);
  const isNewest = answer?.asked === asked;
  const list = answer && (isNewest || asked.again) ? answer.list : ('loading' as const);

  useEffect(() => {
    let isWanted = true;
    const load = () =>
      services.vocab.words(asked.status, { limit: asked.again ?? PAGE, query: asked.query, tier, ext });
    // Those of a lesson that has led here may still be on their way.
    reviewSender
      .sendFirst()
      .then(load)
      .then(
        ({ items, nextOffset, counts }) => {
          if (!isWanted) return;
          setCounts(counts);
          setAnswer({ asked, list: { items, offset: items.length, hasMore: nextOffset !== null } });
        },
        (error: unknown) => {
          logFailure('vocab.words', error);
          if (isWanted) setAnswer({ asked, list: 'error' });
        },
      );
    return () => {
      isWanted = false;
    };
  }, [asked, tier, ext]);
  useEffect(() => () => clearTimeout(typing.current), []);

  async function showMore() {
    if (typeof list === 'string' || pageUnderWay.current === list) return;
    pageUnderWay.current = list;
    setAwaited(list);
    const longer = await services.vocab
      .words(asked.status, { limit: PAGE, offset: list.offset, query: asked.query, tier, ext })
      .then(
        (page) => withPage(list, page),
        (error: unknown) => {
          logFailure('vocab.words.more', error);
          return 'error' as const;
        },
      );
    setAnswer((now) => (now?.list === list ? { asked, list: longer } : now));
  }

  return {
    ...asked,
    list,
    counts,
    // A list that is being read anew would take the next page's words away again.
    isGrowing: awaited === list || !isNewest,
    showMore,
    open: (status: WordStatus) => setAsked(({ query }) => ({ status, query })),
    refresh: () =>
      typeof list !== 'string' && setAsked({ ...asked, again: Math.min(MOST, Math.max(PAGE, list.offset)) }),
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

// A word that was studied since the last page moves the others, and one of them may come a second time.
function withPage(list: Loaded, { items, nextOffset }: WordListPage): Loaded {
  const shown = new Set(list.items.map(({ id }) => id));
  return {
    items: [...list.items, ...items.filter(({ id }) => !shown.has(id))],
    offset: list.offset + items.length,
    hasMore: nextOffset !== null,
  };
}
