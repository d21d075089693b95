/*
 * Draws the large round button that plays the word again, with a hint under it. It holds no state
 * of its own: presses go to the parent, and `isPlaying` changes nothing but the colour of the
 * ring, so the button can still be pressed while the word sounds.
 */
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { Pressable } from '@/platform/pressable';
import { Icon, Text } from '@/ui';
import { usePalette } from '@/ui/theme';

const SIZE = 112;
/**
 * Drawn as a border around the disc, so it adds to the size on both sides: 112 + 2 × 10 = 132
 * across, with an outer radius of 66.
 */
const RING = 10;

export function CatchSoundSpeaker({ isPlaying, onPress }: { isPlaying: boolean; onPress: () => void }) {
  const { t } = useTranslation();
  const { colors } = usePalette();
  return (
    <View style={styles.speaker}>
      <Pressable
        accessibilityRole="button"
        accessibilityLabel={t('games.catchSound.replay')}
        onPress={onPress}
        style={[styles.ring, { borderColor: isPlaying ? colors.primaryHalo : colors.primarySoft }]}
      >
        {({ pressed }) => (
          <View style={[styles.disc, { backgroundColor: colors.primary, opacity: pressed ? 0.85 : 1 }]}>
            <Icon name="speaker" size={44} color={colors.onPrimary} />
          </View>
        )}
      </Pressable>
      <Text variant="small" tone="muted">
        {t('games.catchSound.replayHint')}
      </Text>
    </View>
  );
}

const styles = StyleSheet.create({
  speaker: { alignItems: 'center', gap: 8 },
  ring: { borderWidth: RING, borderRadius: SIZE / 2 + RING },
  disc: { width: SIZE, height: SIZE, borderRadius: SIZE / 2, alignItems: 'center', justifyContent: 'center' },
});
