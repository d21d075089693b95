/*
 * Draws the playback card of a dictation: a play button, a wave that sweeps while the sound runs,
 * and a radio group of speeds. The parent owns both the playing state and the speed, and taps go
 * back to it through `onPress` and `onSpeed`. The tick count is kept inside `SweepingWave`, so its
 * timer redraws the wave and not the button or the chips.
 */
import { useEffect, useState } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { formatDecimal } from '@/core/formatters';
import { Pressable } from '@/platform/pressable';
import { Card, Text, Waveform } from '@/ui';
import { radii, touch, usePalette } from '@/ui/theme';
import { PlayButton } from '../drills/play-button';

const BARS = [10, 20, 28, 16, 24, 12, 26, 18, 30, 14, 22, 10, 26, 16, 8];
const BARS_AT_REST = 5;
const TICK_MS = 140;

type DictationPlayerProps = {
  isPlaying: boolean;
  onPress: () => void;
  speeds: readonly number[];
  /**
   * Compared with `===`, so it has to be one of `speeds` for a chip to show as selected.
   */
  speed: number;
  onSpeed: (speed: number) => void;
};

export function DictationPlayer({ isPlaying, onPress, speeds, speed, onSpeed }: DictationPlayerProps) {
  const { t } = useTranslation();
  return (
    <Card style={styles.card}>
      <View style={styles.row}>
        <PlayButton label={t('listening.play')} isPlaying={isPlaying} onPress={onPress} />
        <SweepingWave isPlaying={isPlaying} />
      </View>
      <View accessibilityRole="radiogroup" style={styles.speeds}>
        {speeds.map((choice) => (
          <SpeedChip key={choice} speed={choice} selected={choice === speed} onPress={() => onSpeed(choice)} />
        ))}
      </View>
    </Card>
  );
}

function SweepingWave({ isPlaying }: { isPlaying: boolean }) {
  const [ticks, setTicks] = useState(0);
  // The timer runs only while playing and is cleared on a stop or an unmount. The ticks aren't
  // reset, so the next playback takes up the sweep where it stopped.
  useEffect(() => {
    if (!isPlaying) return;
    const timer = setInterval(() => setTicks((count) => count + 1), TICK_MS);
    return () => clearInterval(timer);
  }, [isPlaying]);
  // With 15 bars the remainder runs from 0 to 15, so a round includes both an unlit and a fully
  // lit wave. At 140 ms a step it takes 2.24 seconds.
  const lit = isPlaying ? ticks % (BARS.length + 1) : BARS_AT_REST;
  return <Waveform heights={BARS} activeCount={lit} barWidth={3} gap={3} height={32} />;
}

function SpeedChip({ speed, selected, onPress }: { speed: number; selected: boolean; onPress: () => void }) {
  const { t, i18n } = useTranslation();
  const { colors } = usePalette();
  // A number can't carry a zero after the point, so a speed of 1 goes in as the text `1.0`.
  const value = formatDecimal(speed === 1 ? '1.0' : speed, i18n.language);
  const look = selected
    ? { backgroundColor: colors.primarySoft, borderColor: colors.primary }
    : { backgroundColor: colors.surface, borderColor: colors.lineStrong };
  return (
    <Pressable
      accessibilityRole="radio"
      accessibilityLabel={t('listening.speed', { value })}
      accessibilityState={{ checked: selected, selected }}
      onPress={onPress}
      style={[styles.speed, look]}
    >
      <Text variant="small" weight="bold" tone={selected ? 'primary' : 'muted'}>
        {`${value}×`}
      </Text>
    </Pressable>
  );
}

/**
 * `flex: 1` gives the speed chips equal widths, however many there are.
 */
const styles = StyleSheet.create({
  card: { gap: 14 },
  row: { flexDirection: 'row', alignItems: 'center', gap: 16 },
  speeds: { flexDirection: 'row', gap: 8 },
  speed: {
    flex: 1,
    minHeight: touch.min,
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 1.5,
    borderRadius: radii.md,
  },
});
