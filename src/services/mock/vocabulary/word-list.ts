import type { VocabWord, WordListItem, WordListPage, WordStatus } from '../../http/vocabulary/vocab.records';
import type { WordListQuery } from '../../http/vocabulary/vocab.types';
import { withMeaning } from './data/meanings';
import { NATIVE_WORDS } from './data/native-words';
import { REVIEW_WORDS, VOCAB_WORDS } from './data/words';

const STATUSES = ['learned', 'reviewing', 'relearning', 'new'] as const;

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
    due: status === 'new' ? null : '2026-11-06T09:00:00.000Z',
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
  const words = [...VOCAB_WORDS, ...REVIEW_WORDS];
  const twelve = [...words, VOCAB_WORDS[0]].map((word, index) =>
    listed(
      index < words.length ? word : { ...word, id: `${word.id}_${index}` },
      learnedIds.has(word.id) ? 'learned' : (STATUSES[index % STATUSES.length] ?? 'new'),
    ),
  );
  const begun = expr ? NATIVE_WORDS.filter((word) => !group || word.expr?.group === group) : met;
  const rows = [...(expr ? [] : twelve), ...begun.map((word) => listed(word, 'reviewing'))];
  const of = (wanted: WordStatus) => rows.filter((row) => row.status === wanted).map(({ item }) => item);
  const items = of(status);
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
