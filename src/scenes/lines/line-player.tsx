import { View } from 'react-native';
import type { SceneLine } from '@/services/http/vocabulary/vocab-scenes.records';
import { Button } from '@/ui';
import { useLinePlayer } from '@/voice/playback/use-line-player';

/** A button that plays lines one after another, and stops them when it is pressed again. */
export function LinePlayer({ lines, label }: { lines: readonly SceneLine[]; label: string }) {
  const { toggle } = useLinePlayer(lines);
  return (
    <View>
      <Button
        variant="secondary"
        size="sm"
        icon="speaker"
        fullWidth={false}
        label={label}
        disabled={lines.length === 0}
        onPress={toggle}
      />
    </View>
  );
}
