import { View } from 'react-native';
import type { SceneLine } from '@/services/http/vocabulary/vocab-scenes.records';
import { Button } from '@/ui';
import { usePlayback } from '@/voice/playback/playback';
import { sayLine } from './say-line';

/** A button that plays lines one after another, and stops them when it is pressed again. */
export function LinePlayer({ lines, label }: { lines: readonly SceneLine[]; label: string }) {
  const { play } = usePlayback();
  async function sayAll(alive: () => boolean) {
    for (const line of lines) {
      if (!alive() || (await sayLine(line)) === 'stopped') return;
    }
  }
  return (
    <View>
      <Button
        variant="secondary"
        size="sm"
        icon="speaker"
        fullWidth={false}
        label={label}
        disabled={lines.length === 0}
        onPress={() => void play('line', sayAll)}
      />
    </View>
  );
}
