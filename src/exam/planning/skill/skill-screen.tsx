/*
 * Brings together what a learner needs for one skill and leads on to its lessons. The skill is
 * loaded together with the exam list, the goal and the scale; the band and question types sit in
 * the header of the lesson list and scroll with it. The goal is optional: without it the subtitle
 * and the focus switch are missing, and the rest works. Both a row and the button at the foot open
 * a lesson through the same function.
 */
import { useRouter } from 'expo-router';
import { useTranslation } from 'react-i18next';
import { FlatList, StyleSheet, View } from 'react-native';
import { useAsync, useRefreshOnFocus } from '@/core/use-async';
import { type ExamSkill, services } from '@/services';
import { useGoBack } from '@/shell/navigation/go-back';
import { Button, Screen } from '@/ui';
import { SCREEN_SIDE } from '@/ui/layout/screen';
import { useGuide } from '@/voice/guide/use-guide';
import { examHref } from '../../exam-href';
import { loadScale, useExamProfile } from '../../kit/band/exam-profile';
import { useBandTexts } from '../../kit/band/use-band-texts';
import { ExamHeader } from '../../kit/exam-header';
import { SKILL_NAME } from '../../kit/exam-labels';
import { LoadGate } from '../../kit/load-gate';
import { goalQueue } from '../../kit/queues';
import { RowLink } from '../../kit/row-link';
import { withExamName } from '../exam-info';
import { FocusCard } from './focus-card';
import { QuestionTypes } from './question-types';
import { SkillBand } from './skill-band';

/** One skill: its band, the question types that cost most, and its lessons. */
export function ExamSkillScreen({ exam, skill }: { exam: string; skill: ExamSkill }) {
  const { t } = useTranslation();
  useGuide('examSkill');
  useExamProfile(exam);
  const router = useRouter();
  const goBack = useGoBack(examHref.hub(exam));
  const texts = useBandTexts();
  const load = useAsync(
    () => services.exam.skill(exam, skill),
    () => ({
      exams: services.exam.list(),
      // The switch saves the whole goal: an older one would undo a change that is still on its way.
      home: goalQueue.load(() => services.exam.home(exam)),
      scale: loadScale(exam),
    }),
  );
  // Lessons open on top of this screen, so coming back to it can mean that one has been done since
  // the last load.
  useRefreshOnFocus(load.refresh);

  // The name is empty as long as it isn't known; `trim` on the subtitle below removes a blank that
  // this may leave at its edge.
  const { page, name = '' } = withExamName(exam, load);
  // Null both while `home` is absent and when the learner has no goal. `FocusCard` reads the goal
  // into its state once, so it must not be mounted before there is one.
  const goal = page.extras.home?.goal ?? null;
  const aim = goal && { name, variant: texts.variant(goal.variant), band: texts.band(goal.targetBand) };
  // Empty until the skill is ready, so the list then shows just its header, where `LoadGate`
  // stands for the page's state.
  const lessons = page.status === 'ready' ? page.data.lessons : [];
  // The first lesson not yet done, or the very first when all are done. With lessons done, done,
  // open, that is the third. An empty list gives undefined, and the button is left out.
  const next = lessons.find(({ done }) => !done) ?? lessons[0];
  const openLesson = (itemId: string) => router.navigate(examHref.lesson(exam, itemId));

  // Passed to the list as an element, not as a component defined in here: that would be a new type
  // at each render, and remounting would lose the focus switch's state.
  const top = (
    <View style={styles.top}>
      <ExamHeader title={t(SKILL_NAME[skill])} sub={aim && t('exam.skill.sub', aim).trim()} onLeading={goBack} />
      <LoadGate state={page}>
        {({ skill, band, weak }) => (
          <>
            <SkillBand skill={skill} estimate={band} goal={goal} />
            {goal && <FocusCard exam={exam} skill={skill} goal={goal} />}
            {weak.length > 0 && <QuestionTypes types={weak} />}
          </>
        )}
      </LoadGate>
    </View>
  );

  // The list scrolls itself and draws only the rows near the window, which an outer scroll view
  // would defeat.
  return (
    <Screen
      scroll={false}
      footer={next && <Button label={t('exam.skill.practice')} onPress={() => openLesson(next.itemId)} />}
    >
      {/* A skill can have hundreds of lessons. */}
      <FlatList
        data={lessons}
        keyExtractor={({ itemId }) => itemId}
        ListHeaderComponent={top}
        renderItem={({ item: { itemId, title, minutes, done } }) => (
          <View style={styles.lesson}>
            <RowLink
              title={title}
              sub={t(done ? 'exam.skill.lessonDone' : 'exam.skill.lesson', { count: minutes })}
              onPress={() => openLesson(itemId)}
            />
          </View>
        )}
        showsVerticalScrollIndicator={false}
        style={styles.list}
        contentContainerStyle={styles.content}
      />
    </Screen>
  );
}

const styles = StyleSheet.create({
  // As wide as the screen, or it would cut off the back button, which stands out of the column.
  list: { marginHorizontal: -SCREEN_SIDE },
  content: { paddingHorizontal: SCREEN_SIDE },
  top: { gap: 12 },
  lesson: { marginTop: 12 },
});
