/*
 * Shows one exam attempt and picks the screen from the runner's state. A notice about a missed
 * section comes first, then the open section, and otherwise a header with the unseen-attempt view,
 * an error or a waiting state. Since the notice is checked before the section, it covers the next
 * section until it is dismissed. Once the stage is done and no notice is pending, an effect leaves
 * for the finished page.
 */
import { useIsFocused, useRouter } from 'expo-router';
import { useEffect, useEffectEvent } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet } from 'react-native';
import { isAppActive, onAppStateChange } from '@/platform/app-state';
import type { ExamSection } from '@/services/http/exam/exam-attempt.records';
import { useGoBack } from '@/shell/navigation/go-back';
import { Screen, TapShield, Text } from '@/ui';
import { useGuide } from '@/voice/guide/use-guide';
import { examHref, finishedHref } from '../exam-href';
import { ErrorNote } from '../kit/error-note';
import { ExamHeader } from '../kit/exam-header';
import { GradingProgress } from '../kit/grading-progress';
import { type AttemptRunner, useAttemptRunner } from './attempt-runner';
import { ListeningSection } from './listening/listening-section';
import { MissedNotice } from './missed/missed-notice';
import { ReadingSection } from './reading/reading-section';
import type { SectionProps } from './section-props';
import { SpeakingSection } from './speaking/speaking-section';
import { UnseenAttempt } from './starting/unseen-attempt';
import { WritingSection } from './writing/writing-section';

/**
 * Indexed by `section.skill`, so a new skill needs an entry here as well as a case in
 * `OpenSection`.
 */
const GUIDES = {
  listening: 'examListening',
  reading: 'examReading',
  writing: 'examWriting',
  speaking: 'examSpeaking',
} as const;

export function ExamAttemptScreen({ exam, attemptId }: { exam: string; attemptId: string }) {
  const router = useRouter();
  const isFocused = useIsFocused();
  const exit = useGoBack(examHref.hub(exam));
  const runner = useAttemptRunner(exam, attemptId);
  const { attempt, stage, exchange, missed, isUnseen } = runner;
  // Stays null while the attempt is unseen, which holds back the guide, the reload on return and
  // the section view together.
  const section = stage?.kind === 'section' && !isUnseen ? stage.section : null;
  useGuide(section && !missed ? GUIDES[section.skill] : null);

  const finished = stage?.kind === 'done' && !missed ? attempt : null;
  useEffect(() => {
    // Waits for focus so that a screen lying under another one doesn't navigate. `replace` keeps
    // this route out of the history; otherwise going back would land here and be sent forward
    // again.
    if (finished && isFocused) router.replace(finishedHref(exam, finished));
  }, [finished, isFocused, exam, router]);

  // While the app was away the section may have been closed, or written on from another device or tab.
  const catchUp = useEffectEvent(() => {
    if (isAppActive() && section && section.skill !== 'speaking') void runner.reload();
  });
  // One subscription lasts for the life of the screen. The empty list is enough because `catchUp`
  // is an effect event and reads the section of the latest render.
  useEffect(() => onAppStateChange(() => catchUp()), []);

  if (attempt && missed) {
    return (
      <TapShield key={missed.section.key} style={styles.fill}>
        <MissedNotice
          title={attempt.title}
          missed={missed}
          next={section}
          onGoOn={runner.dismissMissed}
          onExit={exit}
        />
      </TapShield>
    );
  }
  if (attempt && section && exchange) {
    // The key is the section's, so moving on to another section remounts everything below and no
    // component state is carried over.
    return (
      <TapShield key={section.key} style={styles.fill}>
        <OpenSection
          exam={exam}
          attempt={attempt}
          section={section}
          runner={runner}
          exchange={exchange}
          onExit={exit}
        />
      </TapShield>
    );
  }
  // Also reached when the stage is done but the redirect hasn't happened yet; `Waiting` then shows
  // its loading text.
  return (
    <Screen spacing={12}>
      <ExamHeader title={attempt?.title ?? ''} leading="close" onLeading={exit} />
      {attempt && isUnseen ? (
        <UnseenAttempt exam={exam} attempt={attempt} onGoOn={runner.goOnUnseen} />
      ) : (
        <Waiting runner={runner} />
      )}
    </Screen>
  );
}

/**
 * `section` is kept apart from the other props so that each case passes it on with its type
 * narrowed to that skill.
 */
function OpenSection({ section, ...props }: SectionProps<ExamSection>) {
  switch (section.skill) {
    case 'listening':
      return <ListeningSection section={section} {...props} />;
    case 'reading':
      return <ReadingSection section={section} {...props} />;
    case 'writing':
      return <WritingSection section={section} {...props} />;
    case 'speaking':
      return <SpeakingSection section={section} {...props} />;
  }
}

/**
 * A load error wins over the stage. In the finish stage a retry calls `finish` again, whereas
 * after a load error it calls `reload`.
 */
function Waiting({ runner: { loadError, stage, waitsSince, error, reload, finish } }: { runner: AttemptRunner }) {
  const { t } = useTranslation();
  if (loadError) return <ErrorNote error={loadError} onRetry={() => void reload()} />;
  if (stage?.kind === 'finish') {
    return error ? <ErrorNote error={error} onRetry={() => void finish()} /> : <GradingProgress since={waitsSince} />;
  }
  return (
    <Text tone="muted" aria-live="polite">
      {t('common.loading')}
    </Text>
  );
}

const styles = StyleSheet.create({ fill: { flex: 1 } });
