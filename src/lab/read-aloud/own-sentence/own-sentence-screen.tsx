/*
 * Leads a sentence of the learner's own through three modes held in `mode`: `compose`, `record`
 * and `result`. `useReadAloud` is switched off outside `record`; its `onGraded` stores the grade
 * together with its take and moves on to `result`. Going back walks the modes in reverse and
 * leaves the screen from `compose`. The lab session is shared with the screen of a word: opening a
 * word writes the result there, and when this screen regains focus it looks whether that result
 * still stands.
 */
import { useFocusEffect, useRouter } from 'expo-router';
import { useCallback, useState } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { useRemoteConfig } from '@/core/remote-config';
import { getTarget } from '@/core/target';
import { services } from '@/services';
import type { LabAssessment } from '@/services/http/lab/pronunciation-result.records';
import { useBackAnswer, useGoBack } from '@/shell/navigation/go-back';
import { useLossQuestion } from '@/shell/navigation/way-out';
import { syncWeeklyReminders } from '@/shell/reminders/weekly-reminders';
import { currentSession } from '@/shell/session-end';
import type { Take } from '@/sound/device.types';
import { Button, Card, Header, InView, TapShield, Text } from '@/ui';
import { usePalette } from '@/ui/theme';
import { useGuide } from '@/voice/guide/use-guide';
import { micGlow } from '@/voice/listening/voice-bar';
import { playModel } from '@/voice/playback/play-model';
import { usePlayback } from '@/voice/playback/playback';
import { RateSlider } from '@/voice/playback/rate-slider';
import { labSession } from '../../lab-session';
import { placeOf, wordHref } from '../../word/word-place';
import { ReadAloudPage } from '../read-aloud-page';
import { SampleButton } from '../sample-button';
import { useReadAloud } from '../use-read-aloud';
import { OwnSentenceForm } from './own-sentence-form';
import { OwnSentenceResult } from './own-sentence-result';
import { recentSentences, rememberSentence, tidy } from './own-sentences';

/**
 * The remote setting can shorten this limit but not lengthen it: 10 gives 10 seconds, 30 gives 15.
 */
const MAX_SECONDS = 15;

type Graded = { result: LabAssessment; take: Take };

/**
 * The session is compared after the goal has arrived, so that an answer which comes too late for
 * its session leaves the reminders alone.
 */
async function refreshWeeklyGoal(session: number) {
  const goal = await services.profile.weeklyGoal();
  if (session === currentSession()) await syncWeeklyReminders(goal);
}

/** Any sentence that the learner needs to say: typed, heard, said and graded. */
export function OwnSentenceScreen() {
  const { t } = useTranslation();
  const { colors } = usePalette();
  const router = useRouter();
  const leave = useGoBack('/');
  const askBeforeLoss = useLossQuestion();
  const playback = usePlayback();
  const { labReadAloudMaxS } = useRemoteConfig();
  const [mode, setMode] = useState<'compose' | 'record' | 'result'>('compose');
  const [text, setText] = useState('');
  const sentence = tidy(text);
  // The stored list is read on the first render; later it is replaced by what `rememberSentence`
  // returns.
  const [recent, setRecent] = useState(() => recentSentences(getTarget()));
  const [graded, setGraded] = useState<Graded | null>(null);
  useGuide('ownSentence');

  async function grade(take: Take) {
    // Both are read before the wait, since either can change meanwhile: the sentence belongs under
    // the language in which it was said, and a grade from an ended session must not be stored.
    const session = currentSession();
    const target = getTarget();
    const result = await services.lab.assessFree(sentence, take);
    // Spoken is spoken, also when the learner hasn't waited for the grade.
    if (session === currentSession()) {
      setRecent(rememberSentence(target, sentence));
      // Neither awaited nor reported: the learner gets the grade even if the goal can't be
      // fetched.
      refreshWeeklyGoal(session).catch(() => {});
    }
    return result;
  }

  const reading = useReadAloud({
    sentence,
    tag: 'ownSentence',
    maxSeconds: Math.min(MAX_SECONDS, labReadAloudMaxS),
    answered: graded?.result,
    isOff: mode !== 'record',
    grade,
    onGraded(result, take) {
      setGraded({ result, take });
      setMode('result');
    },
  });

  // One that was graded is among the recent ones.
  const askToLeave = () => (sentence === '' || recent.includes(sentence) ? leave() : askBeforeLoss(leave));

  // Sound and recording are given up before the mode changes, so neither runs on behind the next
  // view or the question about leaving.
  function goBack() {
    playback.stop();
    reading.letGo();
    if (mode === 'compose') askToLeave();
    else setMode(mode === 'result' ? 'record' : 'compose');
  }
  useBackAnswer(goBack);
  // The details of a word offer to read the sentence again, which gives the result up.
  const startAgain = useCallback(() => {
    // In `compose` the rest changes no mode, because the last step turns nothing but `result` into
    // `record`.
    if (labSession.get().result !== null) return;
    setGraded(null);
    // Reading the mode from the updater keeps it out of the dependencies. Otherwise each change of
    // mode would make a new callback, and the focus effect would run again.
    setMode((current) => (current === 'result' ? 'record' : current));
  }, []);
  useFocusEffect(startAgain);
  const header = (
    <TapShield>
      <Header leading="back" mode="luyen" onLeadingPress={goBack} />
    </TapShield>
  );

  if (mode === 'compose') {
    return (
      <OwnSentenceForm
        header={header}
        text={text}
        recent={recent}
        reading={reading}
        onChange={(next) => {
          reading.clearProblem();
          setText(next);
        }}
        onStart={() => {
          reading.clearProblem();
          // An old grade would count as the answer to the new sentence through `answered`.
          setGraded(null);
          setMode('record');
          playModel(playback, 'sample', { text: sentence });
        }}
      />
    );
  }
  // The second check is for the type: `onGraded` sets both, but the compiler can't tell that from
  // the mode.
  if (mode === 'result' && graded) {
    return (
      <OwnSentenceResult
        header={header}
        sentence={sentence}
        result={graded.result}
        take={graded.take}
        playback={playback}
        onOpen={(word) => {
          // There is no lab sentence behind this result, hence the two nulls; a report on it then
          // carries an empty `sentenceId`.
          labSession.set({ ...graded, sentenceId: null, position: null });
          router.navigate(wordHref(placeOf(word, graded.result.words), 'own-sentence'));
        }}
        onRetry={() => {
          playback.stop();
          // Going back from the result keeps the grade, so that hands-free the microphone waits
          // for a tap. A retry drops it, and the sentence counts as unanswered again.
          setGraded(null);
          setMode('record');
        }}
        onNew={() => {
          playback.stop();
          setText('');
          setMode('compose');
        }}
      />
    );
  }
  return (
    <ReadAloudPage reading={reading} playback={playback}>
      {header}
      <Card padding={20} style={[styles.sentence, micGlow(reading.input.micOpen, colors.primary)]}>
        <InView>
          <Text variant="sentence" language={getTarget()}>
            {sentence}
          </Text>
        </InView>
        <View style={styles.buttons}>
          <SampleButton playback={playback} text={sentence} />
          <Button variant="text" fullWidth={false} label={t('ownSentence.edit')} onPress={goBack} />
        </View>
        <RateSlider compact />
        <Text variant="caption" tone="muted">
          {t('ownSentence.syntheticShort')}
        </Text>
      </Card>
    </ReadAloudPage>
  );
}

const styles = StyleSheet.create({
  sentence: { gap: 14 },
  buttons: { flexDirection: 'row', flexWrap: 'wrap', gap: 4 },
});
