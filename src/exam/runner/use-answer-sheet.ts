import type { ListeningSection, ReadingSection } from '@/services/http/exam/exam-questions.records';
import type { Answers } from '../kit/question/attempt-answers';
import { useSectionClock } from './clocks/section-clock';
import { useDrafted, useSectionDraft } from './drafts/draft-sync';
import type { SectionProps } from './section-props';

const NO_ANSWERS: Answers = {};

/** The answers of a section of questions and its clock, which submits them when it runs out. */
export function useAnswerSheet({ section, runner, exchange }: SectionProps<ListeningSection | ReadingSection>) {
  const draft = useSectionDraft(exchange);
  const answers = useDrafted(draft, (work) => work.answers ?? NO_ANSWERS);
  const isSaving = runner.busy === 'saving';
  const handIn = () => void runner.seeToEnd(section.key, 'answers');
  const seconds = useSectionClock(section, draft.used, handIn, isSaving);

  // An answer changed while the others are on their way would look given and not count.
  const isLocked = seconds === 0 || isSaving;
  const answer = (n: number, text: string) => {
    if (!isLocked) draft.save({ answers: { ...draft.latest().answers, [n]: text } });
  };

  return { draft, answers, seconds, isLocked, answer, submit: () => void runner.submitAnswers(section.key) };
}
