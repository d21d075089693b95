/*
 * Draws a round button that shows play or pause according to `isPlaying`. It starts and stops
 * nothing itself: the same `onPress` serves both, so the caller has to tell them apart. `label`
 * names the play action only; during playback the spoken label is the pause text.
 */
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { Pressable } from '@/platform/pressable';
import { Icon } from '@/ui';
import { usePalette } from '@/ui/theme';

/**
 * Half of it, 28, is the radius that makes the disc a circle.
 */
const SIZE = 56;

type PlayButtonProps = { label: string; isPlaying: boolean; onPress: () => void };

/** Plays what the learner has to recognise, and stops it. */
export function PlayButton({ label, isPlaying, onPress }: PlayButtonProps) {
  const { t } = useTranslation();
  const { colors } = usePalette();
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={isPlaying ? t('listening.pause') : label}
      onPress={onPress}
      style={styles.button}
    >
      {({ pressed }) => (
        <View style={[styles.disc, { backgroundColor: colors.primary, opacity: pressed ? 0.85 : 1 }]}>
          <Icon name={isPlaying ? 'pause' : 'play'} size={26} color={colors.onPrimary} />
        </View>
      )}
    </Pressable>
  );
}

const styles = StyleSheet.create({
  button: { borderRadius: SIZE / 2 },
  disc: { width: SIZE, height: SIZE, borderRadius: SIZE / 2, alignItems: 'center', justifyContent: 'center' },
});
