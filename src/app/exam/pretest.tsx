/*
 * `exam` and `item` are required, and a missing one redirects to the hub or the start. `title` may
 * be absent and is then empty; `minutes` is parsed from text.
 */
import { Redirect } from 'expo-router';
import { examHref } from '@/exam/exam-href';
import { ExamPretestScreen } from '@/exam/planning/starting/pretest-screen';
import { numberIn, useTextParams } from '@/shell/navigation/route-params';

export default function ExamPretestRoute() {
  const { exam, item, title = '', minutes } = useTextParams();
  if (!exam || !item) return <Redirect href={exam ? examHref.hub(exam) : '/'} />;
  return (
    <ExamPretestScreen key={`${exam} ${item}`} exam={exam} item={item} title={title} minutes={numberIn(minutes)} />
  );
}
