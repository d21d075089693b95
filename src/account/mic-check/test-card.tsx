/*
 * Shows the recording test in its four states: a start button, a live meter with the countdown, a
 * result with its meters, or a failure notice. The state and the level come from the parent, and
 * the button only asks for a new run. The card itself owns just the playback of the finished take.
 */
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { services } from '@/services';
import type { Take } from '@/sound/device.types';
import { noiseMeter } from '@/sound/recorder/take-quality';
import { Banner, Button, Card, LevelMeter, Text } from '@/ui';
import { usePlayback } from '@/voice/playback/playback';
import { noiseLevel } from '@/voice/recording/noise-level';
import { TakeNotice } from '@/voice/recording/take-notice';
import { type MicTestState, TEST_SECONDS } from './mic-test';
import { type MicVerdict, voiceMeter } from './verdict';

/** From here on the live meter shows that something is heard. */
const AUDIBLE = 0.15;

export function TestCard({ state, level, onRecord }: { state: MicTestState; level: number; onRecord: () => void }) {
  const { t } = useTranslation();
  const { playing, play, stop } = usePlayback();
  const record = () => {
    // Stopped before the recording starts, or the microphone would pick up the old take.
    stop();
    onRecord();
  };
  // The play button needs a `uri`, which a silent microphone doesn't give. The live meter turns
  // good only above the limit: at exactly 0.15 it still shows none.
  return (
    <Card style={styles.card}>
      <View>
        <Text weight="bold">{t('micCheck.test.title')}</Text>
        <Text variant="small" tone="muted">
          {t('micCheck.test.hint')}
        </Text>
      </View>
      {state.kind === 'done' && <ResultView take={state.take} result={state.result} />}
      {state.kind === 'error' && <TakeNotice failure={state.failure} />}
      {state.kind === 'recording' ? (
        <LevelMeter
          label={t('micCheck.test.live')}
          value={level}
          level={level > AUDIBLE ? 'good' : 'none'}
          valueLabel={t('micCheck.test.recording', { count: state.left })}
        />
      ) : (
        <Button
          icon="mic"
          size="md"
          label={state.kind === 'idle' ? t('micCheck.test.start', { count: TEST_SECONDS }) : t('micCheck.test.again')}
          onPress={record}
        />
      )}
      {state.kind === 'done' && state.take.uri !== null && (
        <Button
          variant="secondary"
          size="md"
          icon={playing === null ? 'play' : 'close'}
          label={t('micCheck.test.play')}
          onPress={() => void play('take', () => services.audio.playRecording(state.take))}
        />
      )}
    </Card>
  );
}

/**
 * The verdict is part of the text keys, so a new one needs a title and a body in the translations.
 */
function Verdict({ verdict }: { verdict: MicVerdict }) {
  const { t } = useTranslation();
  return (
    <Banner
      variant={verdict === 'ok' ? 'ok' : 'warn'}
      title={t(`micCheck.result.${verdict}.title`)}
      message={t(`micCheck.result.${verdict}.body`)}
    />
  );
}

function ResultView({ take, result }: { take: Take; result: MicVerdict }) {
  const { t } = useTranslation();
  // A silent take may hold no windows at all, so there is no voice or noise to measure.
  if (result === 'silent') return <Verdict verdict={result} />;
  const voice = voiceMeter(take);
  const isClear = voice.level === 'good';
  const noise = noiseMeter(take.summary.noiseDb);
  // The meter's value and threshold go in together, and the level that comes out replaces the one
  // `noiseMeter` may carry, because it is passed after the spread.
  const { key, level } = noiseLevel({ noise: noise.value, noiseThreshold: noise.threshold });
  return (
    <>
      <Verdict verdict={result} />
      <LevelMeter
        {...voice}
        label={t('micCheck.voice')}
        valueLabel={t(isClear ? 'micCheck.voiceLevel.ok' : 'micCheck.voiceLevel.low')}
        note={isClear ? undefined : t('micCheck.voiceNote')}
      />
      <LevelMeter {...noise} level={level} label={t('badAudio.noise')} valueLabel={t(`badAudio.noiseLevel.${key}`)} />
    </>
  );
}

const styles = StyleSheet.create({ card: { gap: 12 } });
