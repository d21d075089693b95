/*
 * Builds one page of the learner's word list, with the counts for all four statuses. Sample words
 * get a status by their position, unless the learner has answered them; words met elsewhere, or
 * the expressions, are added as reviewing. Filtering by status and cutting the page come last, so
 * the counts don't depend on the page.
 */
import type { VocabWord, WordListItem, WordListPage, WordStatus } from '../../http/vocabulary/vocab.records';
import type { WordListQuery } from '../../http/vocabulary/vocab.types';
import { withMeaning } from './data/meanings';
import { NATIVE_WORDS } from './data/native-words';
import { OTHER_WORDS, REVIEW_WORDS, VOCAB_WORDS } from './data/words';

const STATUSES = ['learned', 'reviewing', 'relearning', 'new'] as const;

const NEXT_REVIEW_MS = 3 * 86_400_000;

const listed = ({ id, text, kind, expr, ipa, concept }: VocabWord, status: WordStatus) => ({
  status,
  item: withMeaning<WordListItem>({
    id,
    text,
    kind,
    ...(expr && { expr: { group: expr.group, register: expr.register, level: expr.level } }),
    ipa,
    concept,
    meaning: null,
    tier: 0,
    stage: status === 'new' ? null : 'said',
    lapses: status === 'relearning' ? 2 : 0,
    due: status === 'new' ? null : new Date(Date.now() + NEXT_REVIEW_MS).toISOString(),
  }),
});

type Learner = {
  learnedIds: ReadonlySet<string>;
  /** From outside today's words. */
  met: readonly VocabWord[];
};

/** Twelve rows, three of each status, and whatever else the learner has met; or the expressions, which are all begun. */
export function wordListPage(
  status: WordStatus,
  { offset = 0, limit = 50, expr, group }: WordListQuery,
  { learnedIds, met }: Learner,
): WordListPage {
  // Position 0 is learned, 1 reviewing, 2 relearning, 3 new, 4 learned again. A word in learnedIds
  // is learned at any position. The door word stands last, so leaving it out once it is met
  // doesn't shift the status of the others.
  const twelve = [...VOCAB_WORDS, ...REVIEW_WORDS, ...OTHER_WORDS.filter(({ id }) => id === 'w_door')]
    .filter((word) => !met.includes(word))
    .map((word, index) =>
      listed(word, learnedIds.has(word.id) ? 'learned' : (STATUSES[index % STATUSES.length] ?? 'new')),
    );
  // The group narrows the expressions only; without expr it has no effect.
  const begun = expr ? NATIVE_WORDS.filter((word) => !group || word.expr?.group === group) : met;
  const rows = [...(expr ? [] : twelve), ...begun.map((word) => listed(word, 'reviewing'))];
  const of = (wanted: WordStatus) => rows.filter((row) => row.status === wanted).map(({ item }) => item);
  const items = of(status);
  // With 60 items and a limit of 50, offset 0 gives nextOffset 50; offset 50 gives the last 10 and
  // null.
  return {
    status,
    total: items.length,
    counts: {
      learned: of('learned').length,
      reviewing: of('reviewing').length,
      relearning: of('relearning').length,
      new: of('new').length,
    },
    items: items.slice(offset, offset + limit),
    nextOffset: offset + limit < items.length ? offset + limit : null,
  };
}
