import { useTranslation } from 'react-i18next';
import { type BlockKindProps, loadErrorText } from '@/blocks/kit';
import { useAsync } from '@/core/use-async';
import { services } from '@/services';
import { ErrorLine, WaitBlock } from '@/ui';
import type { LessonPlan } from '../lesson/lesson-store';
import { BlockLesson } from './block-lesson';

type Props = BlockKindProps<'vocab'>;

export const VocabBlock = (props: Props) => <Words key={props.block.id} {...props} />;

async function planOf({ title, words: ids }: Props['block']): Promise<LessonPlan> {
  const answers = await Promise.all(ids.map((id) => services.vocab.word(id)));
  const all = answers.map(({ word }) => word);
  const words = all.filter((word, place) => all.findIndex(({ id }) => id === word.id) === place);
  return { setId: null, title, words, pool: answers.flatMap(({ pool }) => pool) };
}

function Words(props: Props) {
  const { t } = useTranslation();
  const load = useAsync(() => planOf(props.block));
  if (load.status === 'loading') return <WaitBlock layout="cards" label={t('common.loading')} onRetry={load.reload} />;
  if (load.status === 'error') return <ErrorLine message={loadErrorText(t, load.error)} />;
  if (load.data.words.length === 0) return <ErrorLine message={t('blocks.vocab.noWords')} />;
  return <BlockLesson {...props} plan={load.data} />;
}
