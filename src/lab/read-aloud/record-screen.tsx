/*
 * Records a sentence from the lab's content and sends the learner on according to the outcome. A
 * graded take is put into the lab session before the result or the melody opens, since those
 * screens are handed nothing through the router. A take with poor sound goes the same way to the
 * screen with advice, as a `problem` in the session. Other failures stay on this page.
 */
import { useRouter } from 'expo-router';
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { useRemoteConfig } from '@/core/remote-config';
import { services } from '@/services';
import { hasCode } from '@/services/errors';
import type { ContentBundle } from '@/services/http/account/content.records';
import { ContentGate } from '@/shell/content/content-gate';
import { RecorderError } from '@/sound/recorder/recorder-error';
import { Card, InView, PageTitle, RubyText } from '@/ui';
import { usePalette } from '@/ui/theme';
import { useGuide } from '@/voice/guide/use-guide';
import { micGlow } from '@/voice/listening/voice-bar';
import { usePlayback } from '@/voice/playback/playback';
import { RateSlider } from '@/voice/playback/rate-slider';
import { hasLabSentences, hasMelody, type LabProblem, labSession, useLabPosition, useLabSession } from '../lab-session';
import { EnvironmentPill } from './environment-pill';
import { problemFromFlags } from './grade-take';
import { LabHeader } from './lab-header';
import { ReadAloudPage } from './read-aloud-page';
import { SampleButton } from './sample-button';
import { useReadAloud } from './use-read-aloud';

type After = 'result' | 'melody';

/** `next` is what the learner is to see of the sentence. */
export function LabRecordScreen({ next = 'result' }: { next?: After }) {
  useGuide('labRecord');
  // As it was when the screen opened: those above it come back with another address.
  const [after] = useState(next);
  // The hooks of `RecordSentence` need the content, so they sit in a component of their own that
  // the gate renders with it.
  return (
    <ContentGate when={hasLabSentences}>{(content) => <RecordSentence content={content} after={after} />}</ContentGate>
  );
}

function RecordSentence({ content, after }: { content: ContentBundle; after: After }) {
  const { t } = useTranslation();
  const { colors } = usePalette();
  const router = useRouter();
  const playback = usePlayback();
  const position = useLabPosition(content);
  const { sentence } = position;
  // The session may still hold the grade of another sentence. It counts as answered just when the
  // ids match, so a sentence that is new to the learner starts without one.
  const last = useLabSession();
  const { labReadAloudMaxS } = useRemoteConfig();
  // Asked once, when the component is first rendered; the pill doesn't change while the learner
  // reads.
  const [environment] = useState(() => services.audio.environment());

  // Returns true so that `advise` can report in one expression that the failure has been dealt
  // with.
  function explain(problem: LabProblem) {
    labSession.set({ problem, position });
    router.navigate('/lab/bad-audio');
    return true;
  }

  const reading = useReadAloud({
    sentence: sentence.id,
    tag: 'lab',
    maxSeconds: labReadAloudMaxS,
    answered: last.sentenceId === sentence.id ? last.result : null,
    grade: (take) => services.lab.assess(sentence.id, take),
    // The session comes first: the result screen copies it on opening and would otherwise find the
    // previous sentence or none, and redirect back here. A result without a melody goes to the
    // result screen even if the melody was asked for.
    onGraded(result, take) {
      labSession.set({ result, take, sentenceId: sentence.id, position });
      // The melody takes this screen's place: "back" leads to where the learner chose it.
      if (after === 'melody' && hasMelody(result)) router.replace('/lab/prosody');
      else router.navigate('/lab/result');
    },
    // Poor sound can be noticed in two places: by the grading service, which sends flags, or by
    // the recorder, which throws its own code. Both end in the same screen of advice.
    advise(failure) {
      if (hasCode(failure, 'audio_quality')) return explain(problemFromFlags(failure.params.flags));
      // False for a failure that isn't the recorder's. The comparisons then fail as well, and
      // `advise` returns false: a network failure, for example, opens nothing.
      const verdict = failure instanceof RecorderError && failure.code;
      return (verdict === 'tooQuiet' || verdict === 'tooNoisy') && explain(verdict);
    },
  });

  return (
    <ReadAloudPage reading={reading} playback={playback}>
      <LabHeader position={position} />
      <View style={styles.intro}>
        <PageTitle
          title={t('lab.recordTitle')}
          sub={t(after === 'melody' ? 'prosody.first' : 'lab.recordSub')}
          variant="h2"
          subVariant="bodyS"
          gap={8}
        />
        {environment !== 'unknown' && <EnvironmentPill env={environment} />}
      </View>
      <Card padding={20} style={[styles.sentence, micGlow(reading.input.micOpen, colors.primary)]}>
        <InView>
          <RubyText text={sentence.text} romanization={sentence.romanization} />
        </InView>
        <SampleButton playback={playback} text={sentence.text} url={sentence.sampleUrl} />
        <RateSlider compact />
      </Card>
    </ReadAloudPage>
  );
}

const styles = StyleSheet.create({
  intro: { gap: 8 },
  sentence: { gap: 16 },
});
