import { Redirect } from 'expo-router';
import { useAsync } from '@/core/use-async';
import { examHref, goalQueue } from '@/exam';
import { services } from '@/services';
import { Screen } from '@/ui';
import { PathPending } from '../parts/path-pending';
import { BackBar } from '../parts/way-back';
import { GoalForm } from './goal-form';
import { optionsFor } from './goal-rules';

/** `forExam` is the exam that the learner wants a goal for; its hub may have sent them here. */
export function PathGoalScreen({ forExam, isForHub }: { forExam: string | null; isForHub: boolean }) {
  // With a goal that is still being saved, or the form would begin with the one before.
  const load = useAsync(() => goalQueue.load(() => services.path.goal()));
  // It only names the stages, so the form doesn't wait for it.
  const overview = useAsync(() => services.path.overview());

  if (load.status !== 'ready') {
    return (
      <Screen spacing={16}>
        <BackBar />
        <PathPending load={load} />
      </Screen>
    );
  }
  const goal = load.data;
  // The path knows no scores of that exam: here the learner could never get its goal.
  if (forExam && optionsFor(forExam, goal).length === 0) return <Redirect href={examHref.ownGoal(forExam)} />;
  const stages = overview.status === 'ready' ? overview.data.stages : [];
  return <GoalForm goal={goal} stages={stages} forExam={forExam} isForHub={isForHub} />;
}
