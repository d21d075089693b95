/*
 * Opens the screen of one skill within an exam, mounted anew when either of them changes.
 */
import { Redirect } from 'expo-router';
import { examHref } from '@/exam/exam-href';
import { ExamSkillScreen } from '@/exam/planning/skill/skill-screen';
import { EXAM_SKILLS } from '@/services/constants';
import { useTextParams } from '@/shell/navigation/route-params';

export default function ExamSkillRoute() {
  const { exam, skill: named } = useTextParams();
  // Only a value listed in `EXAM_SKILLS` gets through, so an unknown skill leads to the hub just
  // as an absent one does.
  const skill = EXAM_SKILLS.find((known) => known === named);
  if (!exam || !skill) return <Redirect href={exam ? examHref.hub(exam) : '/'} />;
  return <ExamSkillScreen key={`${exam} ${skill}`} exam={exam} skill={skill} />;
}
