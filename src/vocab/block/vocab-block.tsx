/*
 * Takes a vocabulary block from loading to grading. Its words are fetched and made into one plan
 * before a try is mounted, so the lesson can rely on having them. After that the view alternates:
 * a graded answer brings up the summary, and clearing it brings back the lesson for another try.
 */
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { type BlockKindProps, loadErrorText, useBlockDraft } from '@/block-kit';
import { useAsync } from '@/core/use-async';
import { services } from '@/services';
import type { BlockResult } from '@/services/http/path/blocks.records';
import { ErrorLine, RetryWarning, WaitBlock } from '@/ui';
import type { LessonPlan } from '../lesson/lesson-store';
import { BlockLesson } from './block-lesson';
import { BlockSummary } from './block-summary';
import { readVocabDraft } from './draft';

type Props = BlockKindProps<'vocab'>;

/**
 * The key remounts everything for another block, so no load, draft or result is carried over from
 * the one before.
 */
export const VocabBlock = (props: Props) => <Words key={props.block.id} {...props} />;

async function planOf({ title, words: ids }: Props['block']): Promise<LessonPlan> {
  // One word that fails to load fails the whole plan. The answers keep the order of the ids.
  const answers = await Promise.all(ids.map((id) => services.vocab.word(id)));
  const all = answers.map(({ word }) => word);
  // Keeps the first of repeated words: tea, milk, tea becomes tea, milk. Drafts and results are
  // kept by word id, so a repeat would share its entry.
  const words = all.filter((word, place) => all.findIndex(({ id }) => id === word.id) === place);
  return { setId: null, title, words, pool: answers.flatMap(({ pool }) => pool) };
}

function Words(props: Props) {
  const { t } = useTranslation();
  const load = useAsync(() => planOf(props.block));
  if (load.status === 'loading') return <WaitBlock layout="cards" label={t('common.loading')} onRetry={load.reload} />;
  if (load.status === 'error') return <RetryWarning message={loadErrorText(t, load.error)} onRetry={load.reload} />;
  if (load.data.words.length === 0) return <ErrorLine message={t('blocks.vocab.noWords')} />;
  return <Tries {...props} plan={load.data} />;
}

function Tries({ plan, ...props }: Props & { plan: LessonPlan }) {
  const { initial } = useBlockDraft();
  // Read once, at mount. The object also marks the first try: start is this very object until a
  // graded answer replaces it.
  const [opening] = useState(() => readVocabDraft(initial, plan.words));
  const [start, setStart] = useState(opening);
  const [result, setResult] = useState<BlockResult | null>(null);

  if (!result) {
    return (
      <BlockLesson
        {...props}
        plan={plan}
        start={start}
        isFirst={start === opening}
        onGraded={(graded, results) => {
          // Another try asks every word, but has none reviewed again.
          setStart(readVocabDraft({ sent: Object.keys(results) }, plan.words));
          setResult(graded);
        }}
      />
    );
  }
  const canRetry = !result.passed && !props.isSingleTry;
  return <BlockSummary {...props} result={result} onRetry={canRetry ? () => setResult(null) : undefined} />;
}
