/*
 * Lets the learner move between the tasks of a writing section: nothing for fewer than two, a
 * segmented control for up to four, and chips beyond that. The chips also mark the tasks that have
 * text with a dot, which is read from the draft.
 */
import { useTranslation } from 'react-i18next';
import type { WritingTask } from '@/services/http/exam/exam-writing.records';
import { ChoiceChips, SegmentedControl } from '@/ui';
import { useDrafted } from '../drafts/draft-sync';
import type { SectionExchange } from '../exchange/section-exchange';
import { textOf } from './task-answer';

const MOST_SEGMENTS = 4;

type TaskSwitcherProps = {
  tasks: readonly WritingTask[];
  draft: SectionExchange;
  current: string;
  onChange: (taskId: string) => void;
};

export function TaskSwitcher({ tasks, draft, current, onChange }: TaskSwitcherProps) {
  const { t } = useTranslation();
  // As one text, which stays the same from keystroke to keystroke.
  const labels = useDrafted(draft, (work) =>
    tasks.map((task, place) => `${place + 1}${textOf(task, work) ? '·' : ''}`).join(' '),
  ).split(' ');
  const ids = tasks.map(({ id }) => id);

  if (tasks.length < 2) return null;
  if (tasks.length <= MOST_SEGMENTS) {
    const options = ids.map((value, place) => ({ value, label: t('exam.writing.task', { n: place + 1 }) }));
    return <SegmentedControl options={options} value={current} onChange={onChange} />;
  }
  // With five tasks and text in the second, the joined string is `1 2· 3 4 5`. Splitting it at the
  // spaces gives the chips their labels by place, so a label must not contain a space itself.
  return (
    <ChoiceChips
      look="filled"
      options={ids.map((value, place) => ({ value, text: labels[place] ?? '' }))}
      value={current}
      onPick={onChange}
      label={t('exam.writing.taskList')}
    />
  );
}
