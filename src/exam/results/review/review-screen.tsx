/*
 * Shows one section of one exam attempt in detail. The screen loads the attempt, picks the section
 * by its key and hands it to the view for its skill: writing, speaking, or a plain list of answers
 * for the rest. In a lesson it also links to the other sections, and both the header and the last
 * button lead back towards the exam's hub.
 */
import { router } from 'expo-router';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { useAsync } from '@/core/use-async';
import { services } from '@/services';
import type { ExamAttempt, ExamSection } from '@/services/http/exam/exam-attempt.records';
import { useGoBack } from '@/shell/navigation/go-back';
import { Banner, Button, Screen, TapShield } from '@/ui';
import { useGuide } from '@/voice/guide/use-guide';
import { examHref } from '../../exam-href';
import { loadScale, useExamProfile } from '../../kit/band/exam-profile';
import { ExamHeader } from '../../kit/exam-header';
import { SKILL_NAME } from '../../kit/exam-labels';
import { LoadGate } from '../../kit/load-gate';
import { RowLink } from '../../kit/row-link';
import { SpeakingResult } from '../speaking/speaking-result';
import { WritingResult } from '../writing/writing-result';
import { AnswerReview } from './answer-review';

type ExamReviewScreenProps = { exam: string; id: string; sectionKey: string | undefined };

export function ExamReviewScreen({ exam, id, sectionKey }: ExamReviewScreenProps) {
  const loaded = useAsync(
    () => services.exam.attempt(exam, id),
    () => ({ scale: loadScale(exam) }),
  );
  useExamProfile(exam);
  useGuide('examReview');
  // Until the attempt is ready, this component draws a header without a title, so that there is a
  // way back while it loads or after it failed. Afterwards `Loaded` draws its own.
  const goBack = useGoBack(examHref.hub(exam));
  return (
    <Screen spacing={16} avoidKeyboard>
      {loaded.status !== 'ready' && <ExamHeader title="" onLeading={goBack} />}
      <LoadGate state={loaded}>
        {(attempt) => <Loaded exam={exam} attempt={attempt} sectionKey={sectionKey} />}
      </LoadGate>
    </Screen>
  );
}

function Loaded({ exam, attempt, sectionKey }: { exam: string; attempt: ExamAttempt; sectionKey?: string }) {
  const { t } = useTranslation();
  const goBack = useGoBack(examHref.hub(exam));
  // A missing or unknown key finds nothing. The title then falls back to the attempt's, no section
  // is drawn, and a lesson links to all of its sections.
  const section = attempt.sections.find(({ key }) => key === sectionKey);
  // A lesson has no result screen from which its other sections could be reached.
  const others = attempt.kind === 'lesson' ? attempt.sections.filter((other) => other !== section) : [];

  // The links replace the route instead of pushing one, so going back leaves the review and does
  // not step through the sections seen before.
  return (
    <>
      <ExamHeader
        title={section ? t('exam.review.title', { skill: t(SKILL_NAME[section.skill]) }) : attempt.title}
        sub={attempt.title}
        onLeading={goBack}
      />
      {section && <SectionReview exam={exam} attempt={attempt} section={section} />}
      {others.map(({ key, skill }) => (
        <RowLink
          key={key}
          title={t('exam.result.details', { skill: t(SKILL_NAME[skill]) })}
          onPress={() => router.replace(examHref.review(exam, attempt.id, key))}
        />
      ))}
      <View style={styles.space} />
      <TapShield>
        <Button label={t('exam.result.done')} onPress={goBack} />
      </TapShield>
    </>
  );
}

function SectionReview({ exam, attempt, section }: { exam: string; attempt: ExamAttempt; section: ExamSection }) {
  const { t } = useTranslation();
  // A result is either a score or a list of reviewed answers. Not every kind of section has the
  // `review` field, hence the `in` check before it is read.
  const hasResult = section.score !== null || ('review' in section && section.review !== null);
  // This has to come before the choice by skill. In a finished attempt a missing result will not
  // follow, while the speaking view, for one, answers a null score with a message that it comes
  // later.
  if (!hasResult && attempt.status === 'finished') return <Banner message={t('exam.review.leftOut')} />;
  if (section.skill === 'writing') return <WritingResult exam={exam} attemptId={attempt.id} section={section} />;
  if (section.skill === 'speaking') return <SpeakingResult exam={exam} attemptId={attempt.id} section={section} />;
  return <AnswerReview section={section} />;
}

/**
 * The growing space pushes the last button to the bottom when the content is short.
 */
const styles = StyleSheet.create({ space: { flexGrow: 1 } });
