/*
 * Shows the grade of the lab sentence that was read last: scores, coloured words, the word to fix
 * first and the buttons for listening. Its data is copied from the lab session once, on opening,
 * and handed down from there. From here the learner opens the details of a word, a report or the
 * melody, or goes on by the footer: the same sentence again or the next.
 */
import { Redirect, useRouter } from 'expo-router';
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import type { LabSentence } from '@/services/http/account/content.records';
import type { LabAssessment, PronunciationWord } from '@/services/http/lab/pronunciation-result.records';
import type { Take } from '@/sound/device.types';
import { Button, levelBox, SampleBadge, Screen, Text, useLevelLabel } from '@/ui';
import { usePalette } from '@/ui/theme';
import { useGuide } from '@/voice/guide/use-guide';
import { usePlayback } from '@/voice/playback/playback';
import { RateSlider } from '@/voice/playback/rate-slider';
import { hasMelody, type LabPosition, labSession } from '../lab-session';
import { OutlineButton } from '../outline-button';
import { TextLink } from '../text-link';
import { useLabRoad } from '../use-lab-road';
import { placeOf, wordHref } from '../word/word-place';
import { FixFirst } from './fix-first';
import { GradedWords } from './graded-words';
import { LabHeader } from './lab-header';
import { ListenButtons } from './listen-buttons';
import { ScoreCards } from './score-cards';

/** How well the learner read a lab sentence. */
export function LabResultScreen() {
  // The hooks stand before the redirect because React needs them in the same order on every
  // render. Those that only a result needs are in `SentenceResult`.
  useGuide('labResult');
  // As it was when the screen opened: while it closes, the session already belongs to the next sentence.
  const [{ result, position, take }] = useState(labSession.get);
  // Nothing has been graded, or the result is of a sentence outside the lab's content, which has
  // no position. A missing take is no reason to turn back: it is passed on as null.
  if (result === null || position === null) return <Redirect href="/lab/record" />;
  return <SentenceResult result={result} position={position} take={take} />;
}

/**
 * The redirect above has ruled out null for the result and the position, but not for the take.
 */
type SentenceResultProps = { result: LabAssessment; position: LabPosition; take: Take | null };

function SentenceResult({ result, position, take }: SentenceResultProps) {
  const { t } = useTranslation();
  const router = useRouter();
  // The next sentence is reckoned from the position copied on opening, so it doesn't shift if the
  // session moves on while this screen closes.
  const road = useLabRoad();
  // A second tap before the screen has opened must not open it twice, as `push` would.
  const openWord = (word: PronunciationWord) => router.navigate(wordHref(placeOf(word, result.words), 'lab'));
  // A constant of its own keeps its check for null valid inside the `onPress` below; a property of
  // `result` would lose it there.
  const { fixFirst } = result;

  return (
    <Screen
      spacing={16}
      footer={
        <View style={styles.row}>
          <Button
            variant="secondary"
            label={t('lab.retry')}
            style={styles.half}
            onPress={() => road.readAgain('lab')}
          />
          <Button label={t('lab.next')} style={styles.half} onPress={() => road.nextSentence(position)} />
        </View>
      }
    >
      <LabHeader
        position={position}
        trailing={<TextLink label={t('lab.report')} onPress={() => router.navigate('/lab/report')} />}
      />
      <View style={styles.title}>
        <Text variant="h2" accessibilityRole="header" style={styles.titleText}>
          {t('lab.resultTitle')}
        </Text>
        <SampleBadge labelKey="lab.sampleData" variant="micro" tone="muted" />
      </View>
      <ScoreCards result={result} />
      <GradedWords words={result.words} onOpen={openWord}>
        <View accessible role="group" accessibilityLabel={t('lab.legend')} style={styles.legend}>
          <LegendRow level="good" />
          <LegendRow level="near" />
          <LegendRow level="bad" />
        </View>
      </GradedWords>
      {fixFirst && <FixFirst word={fixFirst} onPress={() => openWord(fixFirst)} />}
      <Listening sentence={position.sentence} take={take} hasRhythm={hasMelody(result)} />
    </Screen>
  );
}

/**
 * The wording comes from `useLevelLabel`, as in the captions of the score cards, so both call a
 * level by the same name.
 */
function LegendRow({ level }: { level: 'good' | 'near' | 'bad' }) {
  const levelLabel = useLevelLabel();
  const { levels } = usePalette();
  return (
    <View style={styles.legendRow}>
      <View style={[styles.swatch, levelBox(level, level === 'good' ? 0 : 2, levels)]} />
      <Text variant="caption" tone="muted" style={styles.legendText}>
        {levelLabel(level)}
      </Text>
    </View>
  );
}

type ListeningProps = { sentence: LabSentence; take: Take | null; hasRhythm: boolean };

/**
 * Lets the learner compare the model with their own take. The button for the rhythm depends on the
 * result having a melody, since the screen behind it would have nothing to show.
 */
function Listening({ sentence, take, hasRhythm }: ListeningProps) {
  const { t } = useTranslation();
  const router = useRouter();
  // Held here because nothing above this component plays sound; the listening buttons share this
  // one control.
  const playback = usePlayback();
  return (
    <>
      <View style={styles.row}>
        <ListenButtons playback={playback} sentence={sentence.text} sampleUrl={sentence.sampleUrl} take={take} />
        {hasRhythm && (
          <OutlineButton label={t('lab.rhythm')} flex={0.6} onPress={() => router.navigate('/lab/prosody')} />
        )}
      </View>
      <RateSlider compact />
    </>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', gap: 8 },
  half: { flex: 1 },
  title: { flexDirection: 'row', alignItems: 'baseline', gap: 8 },
  titleText: { flex: 1 },
  legend: { gap: 6 },
  legendRow: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  legendText: { flexShrink: 1 },
  swatch: { width: 14, height: 14, borderRadius: 4 },
});
