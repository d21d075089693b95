/*
 * Loads one attempt and lays out its result from the overall outcome down to the links for review.
 * The outer component deals with loading, and with an attempt that has no result yet. Once there
 * is a result, the inner one decides which cards apply. The goal is loaded beside the attempt and
 * handed down, so the cards have to work with a null goal that is filled in later.
 */
import { router } from 'expo-router';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { useAsync } from '@/core/use-async';
import { EXAM_SKILLS, services } from '@/services';
import type { ExamGoal } from '@/services/http/exam/exam.records';
import type { AttemptResult, ExamAttempt } from '@/services/http/exam/exam-attempt.records';
import { useGoBack } from '@/shell/navigation/go-back';
import { Banner, Button, Screen } from '@/ui';
import { useGuide } from '@/voice/guide/use-guide';
import { examHref } from '../../exam-href';
import { loadScale, useActiveProfile, useExamProfile } from '../../kit/band/exam-profile';
import { Disclaimer } from '../../kit/disclaimer';
import { ExamHeader } from '../../kit/exam-header';
import { SKILL_NAME } from '../../kit/exam-labels';
import { LoadGate } from '../../kit/load-gate';
import { RowLink } from '../../kit/row-link';
import { ReadinessCard } from '../readiness-card';
import { NextLevelCard } from './next-level-card';
import { OverallCard } from './overall-card';
import { SkillCard } from './skill-card';
import { WeakAreasCard } from './weak-areas-card';

export function ExamResultScreen({ exam, id }: { exam: string; id: string }) {
  const { t } = useTranslation();
  // One way out for the headers and for the button at the end.
  const goBack = useGoBack(examHref.hub(exam));
  // The attempt is what the screen is about; home and scale are extras beside it. Until home is
  // there, the goal below reads as null.
  const loaded = useAsync(
    () => services.exam.attempt(exam, id),
    () => ({ home: services.exam.home(exam), scale: loadScale(exam) }),
  );
  const goal = loaded.extras.home?.goal ?? null;
  // Makes the exam's profile the active one, which Loaded and its cards read without being given
  // the exam.
  useExamProfile(exam);
  useGuide('examResult');

  // The title comes with the attempt, so an untitled header keeps the way back until then. Once
  // ready, each of the two branches brings its own header, and this one has to go.
  return (
    <Screen spacing={16}>
      {loaded.status !== 'ready' && <ExamHeader title="" onLeading={goBack} />}
      <LoadGate state={loaded}>
        {(attempt) =>
          attempt.result ? (
            <Loaded exam={exam} attempt={attempt} result={attempt.result} goal={goal} onDone={goBack} />
          ) : (
            <>
              <ExamHeader title={attempt.title} onLeading={goBack} />
              <Banner message={t('exam.review.later')} />
            </>
          )
        }
      </LoadGate>
    </Screen>
  );
}

/**
 * The result is passed beside its attempt because the check for null was made outside, and the
 * type here no longer allows it.
 */
type LoadedProps = {
  exam: string;
  attempt: ExamAttempt;
  result: AttemptResult;
  goal: ExamGoal | null;
  onDone: () => void;
};

function Loaded({ exam, attempt: { id, kind, title, sections }, result, goal, onDone }: LoadedProps) {
  const { t } = useTranslation();
  const profile = useActiveProfile();
  const { overall, next, nextLevel } = result;

  // Any other kind gets the diagnostic title, no readiness card and no extra note in the
  // disclaimer.
  const isMock = kind === 'mock';
  // One section for each skill, in the order of EXAM_SKILLS and not of the test. Skills that
  // weren't taken drop out through the empty array. Sections of reading, reading and listening
  // give two cards, while the review links below go through all three.
  const taken = EXAM_SKILLS.flatMap((skill) => sections.find((section) => section.skill === skill) ?? []);
  // A score with its maximum or a band is reason enough for the overall card. Without either, the
  // card still appears if every skill that the profile counts was taken, and then says that there
  // is no overall result. A test of reading and listening alone, in an exam that counts four
  // skills, shows none.
  const hasOverall =
    (overall.score !== undefined && overall.max !== undefined) ||
    overall.band !== null ||
    profile.overall.skills.every((skill) => taken.some((section) => section.skill === skill));

  return (
    <>
      <ExamHeader
        title={isMock ? t('exam.result.mockTitle', { title }) : t('exam.result.diagnosticTitle')}
        onLeading={onDone}
        kind={kind}
      />
      {hasOverall && <OverallCard overall={overall} goal={goal} />}
      {nextLevel && <NextLevelCard exam={exam} level={nextLevel} />}
      <View style={styles.list}>
        {taken.map((section) => (
          <SkillCard key={section.skill} section={section} estimate={result.skills[section.skill]} goal={goal} />
        ))}
      </View>
      {isMock && hasOverall && <ReadinessCard exam={exam} />}
      <WeakAreasCard result={result} goal={goal} />
      <View style={styles.list}>
        {next && (
          <RowLink
            icon="play"
            title={next.title}
            sub={t('exam.result.next', { count: next.minutes })}
            onPress={() => router.navigate(examHref.lesson(exam, next.itemId))}
          />
        )}
        {sections.map(({ key, skill }) => (
          <RowLink
            key={key}
            title={t('exam.result.details', { skill: t(SKILL_NAME[skill]) })}
            onPress={() => router.navigate(examHref.review(exam, id, key))}
          />
        ))}
      </View>
      <Disclaimer extra={isMock ? t('exam.result.mockNote') : undefined} />
      <Button label={t('exam.result.done')} onPress={onDone} />
    </>
  );
}

const styles = StyleSheet.create({ list: { gap: 8 } });
