import type { ListeningSection, ReadingSection } from '@/services/http/exam/exam-questions.records';
import { type Answers, cleanAnswers } from '../kit/question/attempt-answers';
import { useSectionClock } from './clocks/section-clock';
import { useDrafted, useSectionDraft } from './drafts/draft-sync';
import type { SectionProps } from './section-props';
import { handInByClock, useOvertime } from './use-overtime';

const NO_ANSWERS: Answers = {};

/** The answers of a section of questions and its clock, which submits them when it runs out. */
export function useAnswerSheet(props: SectionProps<ListeningSection | ReadingSection>) {
  const { section, runner } = props;
  const draft = useSectionDraft(props);
  const answers = useDrafted(draft, (work) => work.answers ?? NO_ANSWERS);

  const submit = () => {
    // If the submission doesn't arrive in time, the gateway marks the draft.
    draft.flush();
    void runner.submitAnswers(section.key, cleanAnswers(draft.latest().answers ?? NO_ANSWERS));
  };
  const isSaving = runner.busy === 'saving';
  const handIn = { section, runner, draft, submit };
  const seconds = useSectionClock(section, draft.used, () => void handInByClock(handIn), isSaving);
  useOvertime({ ...handIn, seconds });

  // An answer changed while the others are on their way would look given and not count.
  const isLocked = seconds === 0 || isSaving;
  const answer = (n: number, text: string) => {
    if (!isLocked) draft.save({ answers: { ...draft.latest().answers, [n]: text } });
  };

  return { draft, answers, seconds, isLocked, answer, submit };
}
