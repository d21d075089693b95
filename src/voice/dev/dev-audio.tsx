/*
 * Lets a developer try the recording and playback path by hand. Holding the button runs the
 * hold-to-record hook with the app's own recorder, and a completed or bad take lands in `take`,
 * where it is printed next to the quality thresholds and can be played back. Playback, sample
 * speech and recording errors report through the one `message`, so a later report replaces an
 * earlier one. The inputs are read separately, on request.
 */
import { useState } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { services } from '@/services';
import type { InputInfo, PlayEnd, Take } from '@/sound/device.types';
import { lastTake } from '@/sound/recorder/last-take';
import { THRESHOLDS } from '@/sound/recorder/take-quality';
import { Button, Card, RecordButton, Text } from '@/ui';
import { usePalette } from '@/ui/theme';
import { useHoldToRecord } from '../listening/hold-to-record';

const MAX_MS = 15_000;
const SAMPLE = 'Could you tell me where the third gate is?';
const HOLD = 'Hold to record';

/** For developers: records a take on a real device and plays everything back. Its texts aren't translated. */
export function DevAudio() {
  const insets = useSafeAreaInsets();
  const { colors } = usePalette();
  // Starts from the take that was remembered before this screen opened, so an earlier recording
  // can be looked at here too.
  const [take, setTake] = useState(lastTake);
  const [message, setMessage] = useState('');
  const [inputs, setInputs] = useState<InputInfo | null>(null);

  const hold = useHoldToRecord({
    maxMs: MAX_MS,
    recorder: services.recorder,
    // Good and bad takes both end up in `take`, so a rejected one can also be heard and compared
    // with the thresholds.
    onComplete: (_, completed) => setTake(completed),
    onBadTake: setTake,
    onTooShort: () => setMessage('too short'),
    onError: (error) => setMessage(`error: ${error.code} ${error.message}`),
  });
  // Writes `done` for whatever end isn't 'failed'; after a failure the earlier message stays as it
  // was.
  const play = async (sound: Promise<PlayEnd>, done: string) => {
    if ((await sound) !== 'failed') setMessage(done);
  };

  return (
    <ScrollView
      style={{ backgroundColor: colors.canvas }}
      contentContainerStyle={[styles.page, { paddingTop: insets.top + 16, paddingBottom: insets.bottom + 24 }]}
    >
      <Text variant="title">Audio (dev)</Text>
      <View style={styles.recorder}>
        <RecordButton
          recording={hold.recording}
          preparing={hold.preparing}
          accessibilityLabel={HOLD}
          onPressIn={() => {
            // Cleared before the start, so an error that the start reports isn't wiped out.
            setMessage('');
            hold.start();
          }}
          onPressOut={() => void hold.finish()}
          onPressLost={() => void hold.interrupt()}
        />
        <Text variant="small">{hold.recording ? `${(hold.elapsedMs / 1000).toFixed(1)}s` : HOLD}</Text>
      </View>
      {message !== '' && <Text tone="danger">{message}</Text>}
      <Card style={styles.take}>
        <Text weight="bold">Last take</Text>
        <Text variant="small">{describeTake(take)}</Text>
        <Text variant="micro" tone="muted">
          {JSON.stringify(THRESHOLDS)}
        </Text>
      </Card>
      <Button
        variant="secondary"
        label="Play my recording"
        onPress={() => void play(services.audio.playRecording(take), 'played recording')}
      />
      <Button
        variant="secondary"
        label="Speak sample (normal)"
        onPress={() => void play(services.audio.playSample(SAMPLE), 'spoke sample')}
      />
      <Button
        variant="secondary"
        label="Speak sample (0.75x)"
        onPress={() => void play(services.audio.playSample(SAMPLE, { rate: 0.75 }), 'spoke slow')}
      />
      <Button variant="text" label="Stop" onPress={() => services.audio.stop()} />
      <Button variant="secondary" label="Read inputs" onPress={() => void services.audio.inputInfo().then(setInputs)} />
      {inputs && <Text variant="small">{JSON.stringify(inputs, null, 1)}</Text>}
    </ScrollView>
  );
}

function describeTake(take: Take | null): string {
  if (!take) return 'none';
  // Keeps the file's name from its path: 'a/b/take.wav' becomes 'take.wav'. Without a file the
  // value is undefined, and JSON.stringify then leaves `uri` out.
  return JSON.stringify({ ...take, uri: take.uri?.split('/').at(-1) }, null, 1);
}

const styles = StyleSheet.create({
  page: { paddingHorizontal: 20, gap: 14 },
  recorder: { alignItems: 'center' },
  take: { gap: 4 },
});
