/*
 * Draws the controls for a listening block: a play button, a bar with one segment per line, the
 * number of plays and the speed slider. It holds no state of its own; what it shows comes in as
 * props, and a press goes back out through `toggle`.
 */
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { Pressable } from '@/platform/pressable';
import { Card, Icon, Text } from '@/ui';
import { radii, usePalette } from '@/ui/theme';
import { RateSlider } from '@/voice/playback/rate-slider';
import type { useLinePlayer } from '@/voice/playback/use-line-player';

/**
 * Picked from the hook's return type, so a change to one of these fields there shows up here as a
 * type error.
 */
type PlayerProps = Pick<ReturnType<typeof useLinePlayer>, 'isPlaying' | 'plays' | 'current' | 'toggle'> & {
  lineCount: number;
};

export function Player({ lineCount, isPlaying, plays, current, toggle }: PlayerProps) {
  const { t } = useTranslation();
  const { colors, skills } = usePalette();
  // Playing comes first: with one play counted, the label is "stop" while the sound is on and
  // "play again" once it is off.
  const label = t(isPlaying ? 'blocks.listen.stop' : plays > 0 ? 'blocks.listen.playAgain' : 'blocks.listen.play');
  // Places count from 0, like `current`. With three lines and `current` at 1, segments 0 and 1 are
  // filled; with null, none is.
  const places = Array.from({ length: lineCount }, (_, index) => index);
  // The visible label is hidden from screen readers because the button already carries the same
  // words. The segments are hidden too.
  return (
    <View style={styles.player}>
      <Card padding={14} style={styles.card}>
        <Pressable
          accessibilityRole="button"
          accessibilityLabel={label}
          onPress={toggle}
          style={({ pressed }) => [styles.disc, { backgroundColor: skills.listening.fg, opacity: pressed ? 0.85 : 1 }]}
        >
          <Icon name={isPlaying ? 'pause' : 'play'} size={26} color={colors.surface} />
        </Pressable>
        <View style={styles.texts}>
          <Text aria-hidden weight="bold">
            {label}
          </Text>
          <View aria-hidden style={styles.segments}>
            {places.map((place) => (
              <View
                key={place}
                style={[
                  styles.segment,
                  { backgroundColor: current !== null && place <= current ? skills.listening.fg : colors.track },
                ]}
              />
            ))}
          </View>
          {plays > 0 && (
            <Text variant="caption" tone="muted">
              {t('blocks.listen.plays', { count: plays })}
            </Text>
          )}
        </View>
      </Card>
      <RateSlider compact />
    </View>
  );
}

const styles = StyleSheet.create({
  player: { gap: 8 },
  card: { flexDirection: 'row', alignItems: 'center', gap: 14 },
  disc: { width: 60, height: 60, alignItems: 'center', justifyContent: 'center', borderRadius: radii.pill },
  texts: { flex: 1, gap: 6 },
  segments: { flexDirection: 'row', gap: 3 },
  segment: { flex: 1, height: 4, borderRadius: radii.pill },
});
