/*
 * Puts the pitch curve and word stress of the learner's last result beside the model's. The result
 * held in the lab session decides whether there is anything to show; its assessment id then loads
 * one record, which feeds both cards. The pitch card hands the sentence and the two curves to the
 * functions of `./intonation`, which choose the wording, while the stress card compares two
 * syllable indexes. Until the record is ready the header stands alone above the pending state, so
 * the cards can rely on complete data.
 */
import { Redirect } from 'expo-router';
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import Svg, { Line } from 'react-native-svg';
import { RichText } from '@/core/i18n/rich-text';
import { getTarget } from '@/core/target';
import { useAsync } from '@/core/use-async';
import { services } from '@/services';
import type { ProsodyView } from '@/services/http/lab/prosody.records';
import { useGoBack } from '@/shell/navigation/go-back';
import {
  Button,
  Card,
  DataPending,
  Header,
  LiveView,
  PageTitle,
  PitchChart,
  SampleBadge,
  Screen,
  StressBlocks,
  Text,
} from '@/ui';
import { radii, usePalette } from '@/ui/theme';
import { useGuide } from '@/voice/guide/use-guide';
import { hasMelody, labSession } from '../../lab-session';
import { READ_FOR_MELODY, useLabRoad } from '../../use-lab-road';
import { endingOf, endingSlope, endingText, questionWordOf, stressPattern } from './intonation';

/** The melody of the last graded take beside the model's. */
export function ProsodyScreen() {
  useGuide('prosody');
  // `labSession.get` is passed as the initialiser, so the session is read once, on the first
  // render. A result stored later doesn't change the screen under the learner's eyes.
  const [{ result }] = useState(labSession.get);
  // Leaves before `Melody` is mounted, so nothing is requested for a result that has no melody,
  // and `Melody` can take its id for granted.
  if (!result || !hasMelody(result)) return <Redirect href={READ_FOR_MELODY} />;
  return <Melody assessmentId={result.assessmentId} />;
}

/**
 * A component of its own because its hooks need the assessment id, which exists only after the
 * redirect check in `ProsodyScreen`.
 */
function Melody({ assessmentId }: { assessmentId: string }) {
  const { t } = useTranslation();
  const goBack = useGoBack('/');
  const melody = useAsync(() => services.prosody.get(assessmentId));
  // Built ahead of the status check because both branches below show it: the way back has to work
  // while the record is loading, too.
  const header = (
    <Header
      leading="back"
      leadingLabel={t('wordDetail.back')}
      mode="luyen"
      trailingElement={<SampleBadge variant="micro" tone="muted" />}
      onLeadingPress={goBack}
    />
  );

  if (melody.status !== 'ready') {
    return (
      <Screen>
        {header}
        <DataPending load={melody} layout="cards" />
      </Screen>
    );
  }
  // "Where are you?" gives "Where", spelled as in the sentence, and the subtitle that names the
  // word. "Are you there?" gives null and the general subtitle.
  const word = questionWordOf(melody.data.sentence);
  return (
    <Screen spacing={16} footer={<Footer onDone={goBack} />}>
      {header}
      <PageTitle
        title={t('prosody.title')}
        sub={word ? t('prosody.subQuestion', { word }) : t('prosody.sub')}
        variant="h2"
        subVariant="bodyS"
      />
      <MelodyCard data={melody.data} />
      <StressCard stress={melody.data.stress} />
    </Screen>
  );
}

/**
 * "Done" takes the same way back as the arrow in the header; "again" goes through the lab's road
 * instead, to another take.
 */
function Footer({ onDone }: { onDone: () => void }) {
  const { t } = useTranslation();
  const road = useLabRoad();
  return (
    <View style={styles.buttons}>
      <Button variant="secondary" label={t('prosody.again')} style={styles.half} onPress={road.sayAgain} />
      <Button label={t('prosody.done')} style={styles.half} onPress={onDone} />
    </View>
  );
}

function MelodyCard({ data: { sentence, model, learner, labels } }: { data: ProsodyView }) {
  const { t } = useTranslation();
  const { colors } = usePalette();
  // Puts a curve into words for the chart's spoken label. For [10, 12, 14, 15] the slope is 15 −
  // 12 = 3, so it rises. A slope of exactly 0, which a curve with fewer than two values also has,
  // takes the same word.
  const ending = (curve: readonly number[]) => t(endingSlope(curve) >= 0 ? 'prosody.rises' : 'prosody.falls');
  return (
    <Card padding={12} style={styles.card}>
      <Text variant="lead" weight="bold" language={getTarget()}>
        {sentence}
      </Text>
      <PitchChart
        model={model}
        learner={learner}
        labels={labels}
        accessibilityLabel={t('prosody.chart', { model: ending(model), learner: ending(learner) })}
      />
      <View style={styles.legend}>
        <LegendLine color={colors.primary} label={t('prosody.legendModel')} />
        <LegendLine dashed color={colors.record} label={t('prosody.legendYou')} />
      </View>
      <EndingNote sentence={sentence} model={model} learner={learner} />
    </Card>
  );
}

/**
 * The drawn sample is hidden from screen readers, as the label next to it already says what the
 * line stands for. The dash pattern fills the width exactly: 6 + 5 + 6 + 5 + 6 = 28, three dashes
 * with one at either end.
 */
function LegendLine({ color, label, dashed = false }: { color: string; label: string; dashed?: boolean }) {
  return (
    <View style={styles.legendLine}>
      <View aria-hidden>
        <Svg width={28} height={4}>
          <Line
            x1={0}
            y1={2}
            x2={28}
            y2={2}
            stroke={color}
            strokeWidth={3}
            strokeDasharray={dashed ? '6 5' : undefined}
          />
        </Svg>
      </View>
      <Text variant="caption" tone="muted">
        {label}
      </Text>
    </View>
  );
}

/**
 * Tells the learner how the two endings compare. The text key, the colours and the inserted words
 * all come from the same two curves, so they change together.
 */
function EndingNote({ sentence, model, learner }: Pick<ProsodyView, 'sentence' | 'model' | 'learner'>) {
  const { t } = useTranslation();
  const { colors, levels } = usePalette();
  const text = endingText(sentence, model, learner);
  const isMatch = text === 'verdict.match';
  // Both the verdicts on a wrong ending and `differs` share the warning colours; a match alone is
  // shown as right.
  const color = isMatch ? colors.ok : levels.near.fg;
  return (
    <LiveView style={[styles.note, { backgroundColor: isMatch ? colors.okBg : colors.warnBg }]}>
      <Text variant="bodyS">
        <RichText
          textKey={`prosody.${text}`}
          values={{ model: t(`prosody.${endingOf(model)}`), learner: t(`prosody.${endingOf(learner)}`) }}
          bold={(text) => (
            <Text variant="bodyS" weight="bold" style={{ color }}>
              {text}
            </Text>
          )}
        />
      </Text>
    </LiveView>
  );
}

function StressCard({ stress }: Pick<ProsodyView, 'stress'>) {
  const { t } = useTranslation();
  const { colors } = usePalette();
  const { word, syllables, modelIndex, learnerIndex } = stress;
  // Both indexes point into the same `syllables`, so equal numbers mean the same stressed
  // syllable.
  const isMatch = modelIndex === learnerIndex;
  // The indexes count from 0 and the text from 1. For ba, na, na with the model's stress at 1 and
  // the learner's at 0, the text receives n = 2, learner = 1 and the pattern "ba-NA-na". The
  // learner's row takes the model's colour on a match, so a second colour appears just where the
  // stress differs.
  return (
    <Card padding={12} style={styles.card}>
      <Text variant="overline" tone="muted">
        {t('prosody.stressTitle', { word: word.toUpperCase() })}
      </Text>
      <StressBlocks
        rowLabel={t('prosody.rowModel')}
        syllables={syllables}
        stressedIndex={modelIndex}
        color={colors.primary}
      />
      <StressBlocks
        rowLabel={t('prosody.rowYou')}
        syllables={syllables}
        stressedIndex={learnerIndex}
        color={isMatch ? colors.primary : colors.record}
      />
      <Text variant="bodyS">
        <RichText
          textKey={isMatch ? 'prosody.stressVerdict.match' : 'prosody.stressVerdict.wrong'}
          values={{ n: modelIndex + 1, learner: learnerIndex + 1, pattern: stressPattern(syllables, modelIndex) }}
          bold={(text) => (
            <Text variant="bodyS" weight="bold">
              {text}
            </Text>
          )}
        />
      </Text>
    </Card>
  );
}

const styles = StyleSheet.create({
  buttons: { flexDirection: 'row', gap: 10 },
  half: { flex: 1 },
  card: { gap: 14 },
  legend: { flexDirection: 'row', flexWrap: 'wrap', columnGap: 20, rowGap: 6 },
  legendLine: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  note: { padding: 12, borderRadius: radii.lg },
});
