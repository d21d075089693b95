/*
 * Explains a take that got no grade and offers to record again, skip the sentence or leave. The
 * problem stored in the lab session picks a row of the advice table, which decides the subtitle,
 * the tips and whether a noise meter appears. The position comes from the session where it has
 * one, else it is worked out from the loaded content. Details of the microphone are fetched
 * separately, so the advice is readable before they arrive.
 */
import { useRouter } from 'expo-router';
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { useAsync } from '@/core/use-async';
import { services } from '@/services';
import { ContentGate } from '@/shell/content/content-gate';
import type { InputInfo } from '@/sound/device.types';
import { Banner, Button, Card, Header, Icon, LevelMeter, PageTitle, Screen, Text } from '@/ui';
import { usePalette } from '@/ui/theme';
import { useGuide } from '@/voice/guide/use-guide';
import { noiseLevel } from '@/voice/recording/noise-level';
import { hasLabSentences, type LabPosition, type LabProblem, labPosition, labSession } from '../lab-session';
import { useLabRoad } from '../use-lab-road';

/**
 * The order of `tips` is the order in which they are numbered on screen. `satisfies` makes the
 * compiler demand a row for each LabProblem, while `as const` keeps the literal keys that the
 * translation calls are built from. A tip may stand only once in a row, since it also serves as
 * the React key.
 */
const ADVICE = {
  tooNoisy: { sub: 'badAudio.sub', tips: ['quiet', 'distance', 'otherMic'], hasMeter: true },
  tooQuiet: { sub: 'badAudio.subQuiet', tips: ['distance', 'quiet', 'otherMic'], hasMeter: true },
  tooLoud: { sub: 'badAudio.subLoud', tips: ['loud', 'distance'], hasMeter: false },
  offScript: { sub: 'badAudio.subOffScript', tips: ['script', 'quiet'], hasMeter: false },
  unclear: { sub: 'badAudio.subUnclear', tips: ['quiet', 'distance', 'otherMic'], hasMeter: false },
} as const satisfies Record<LabProblem, object>;

/** Why a take wasn't graded, and what helps. */
export function BadAudioScreen() {
  useGuide('badAudio');
  // As it was when the screen opened: while it closes, the session already belongs to the next sentence.
  const [session] = useState(labSession.get);
  // A session without a problem, as when the screen is opened directly, gets the advice for a
  // noisy room.
  const problem = session.problem ?? 'tooNoisy';
  // A stored position needs no content, so this path skips the gate and shows the advice at once.
  if (session.position) return <Advice problem={problem} position={session.position} />;
  return (
    <ContentGate when={hasLabSentences}>
      {(content) => <Advice problem={problem} position={labPosition(session, content)} />}
    </ContentGate>
  );
}

/**
 * Mounted only once a position is known, so its hooks can rely on having one. The index counts
 * from zero: index 0 of 5 is shown as sentence 1 of 5.
 */
function Advice({ problem, position }: { problem: LabProblem; position: LabPosition }) {
  const { t } = useTranslation();
  const { colors } = usePalette();
  const road = useLabRoad();
  // Asked for whatever the problem is, because the microphone card below needs it even where the
  // meter isn't shown. Until it is ready the meter stays out and a banner holds the card's place.
  const input = useAsync(() => services.audio.inputInfo());
  const { sub, tips, hasMeter } = ADVICE[problem];

  return (
    <Screen
      spacing={20}
      footer={
        <>
          <Button label={t('badAudio.record')} onPress={road.toRecord} />
          <Button variant="text" label={t('badAudio.skip')} onPress={() => road.nextSentence(position)} />
        </>
      }
    >
      <Header
        leading="close"
        leadingLabel={t('badAudio.exit')}
        mode="luyen"
        trailing={t('lab.sentenceOf', { n: position.index + 1, total: position.total })}
        onLeadingPress={road.leave}
      />
      <View style={styles.headline}>
        <View style={[styles.badge, { backgroundColor: colors.warnBg }]}>
          <Icon name="micOff" size={28} color={colors.warn} />
        </View>
        <PageTitle title={t('badAudio.title')} sub={t(sub)} variant="h2" subVariant="bodyS" gap={8} />
      </View>
      {hasMeter && input.status === 'ready' && <NoiseMeter input={input.data} />}
      <Card style={styles.card}>
        <Text variant="overline" tone="muted">
          {t('badAudio.tryTitle')}
        </Text>
        {tips.map((tip, place) => (
          <Numbered key={tip} n={place + 1} text={t(`badAudio.tips.${tip}`)} />
        ))}
      </Card>
      {input.status === 'ready' ? <Microphone input={input.data} /> : <Banner message={t('common.loading')} />}
    </Screen>
  );
}

/**
 * Shows the measured noise against the threshold that came with the same input info, so value,
 * mark and level agree.
 */
function NoiseMeter({ input: { noise, noiseThreshold, loudEnough } }: { input: InputInfo }) {
  const { t } = useTranslation();
  // Only null hides the meter; a measured 0 is a reading and is still drawn.
  if (noise === null) return null;
  // One call yields both the level for the meter's look and the key for its wording, which keeps
  // the two from contradicting each other.
  const { key, level } = noiseLevel({ noise, noiseThreshold });
  return (
    <Card>
      <LevelMeter
        label={t('badAudio.noise')}
        value={noise}
        threshold={noiseThreshold}
        level={level}
        valueLabel={t(`badAudio.noiseLevel.${key}`)}
        note={t(loudEnough === false ? 'badAudio.quietNote' : 'badAudio.noiseNote')}
      />
    </Card>
  );
}

/**
 * The text takes the width that the fixed round number leaves, so long tips wrap beside it and not
 * under it.
 */
function Numbered({ n, text }: { n: number; text: string }) {
  const { colors } = usePalette();
  return (
    <View style={styles.tip}>
      <View style={[styles.number, { backgroundColor: colors.primarySoft }]}>
        <Text variant="micro" weight="bold" tone="primary">
          {n}
        </Text>
      </View>
      <Text variant="bodyS" style={styles.fill}>
        {text}
      </Text>
    </View>
  );
}

function Microphone({ input: { micName, bluetooth } }: { input: InputInfo }) {
  const { t } = useTranslation();
  const router = useRouter();
  // Bluetooth wins over the plain name: with a name it fills the Bluetooth wording, without one
  // that wording gets an empty name. Otherwise the name stands alone, and only a missing one falls
  // back to the built-in wording.
  const name = bluetooth ? t('badAudio.micBluetooth', { name: micName ?? '' }) : (micName ?? t('badAudio.micBuiltIn'));
  return (
    <Card style={styles.microphone}>
      <View style={styles.name}>
        <Text variant="caption" tone="muted">
          {t('badAudio.micNow')}
        </Text>
        <Text variant="bodyS" weight="semibold" aria-live="polite">
          {name}
        </Text>
      </View>
      <Button
        variant="secondary"
        size="sm"
        fullWidth={false}
        label={t('micCheck.title')}
        onPress={() => router.navigate('/me/mic-check')}
      />
    </Card>
  );
}

const styles = StyleSheet.create({
  headline: { gap: 8 },
  badge: { width: 56, height: 56, borderRadius: 28, alignItems: 'center', justifyContent: 'center' },
  card: { gap: 12 },
  tip: { flexDirection: 'row', gap: 12 },
  number: { width: 22, height: 22, borderRadius: 11, alignItems: 'center', justifyContent: 'center' },
  microphone: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: 12 },
  // With large text the button goes below the name.
  name: { flexGrow: 1, flexShrink: 1, flexBasis: 120 },
  fill: { flex: 1 },
});
