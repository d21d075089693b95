/*
 * A pill that shows a word and plays it when tapped. The tap hands the playback object to
 * `playModel`, and the same object's `playing` tints the background, so the button needs no state
 * of its own.
 */
import { useTranslation } from 'react-i18next';
import { StyleSheet } from 'react-native';
import { getTarget } from '@/core/target';
import { Pressable } from '@/platform/pressable';
import { Icon, Text } from '@/ui';
import { radii, touch, usePalette } from '@/ui/theme';
import { playModel } from '@/voice/playback/play-model';
import { usePlayback } from '@/voice/playback/playback';

export function WordButton({ word }: { word: string }) {
  const { t } = useTranslation();
  // The spoken label names the action together with the word, since the visible text alone would
  // not tell that a tap plays it.
  const { colors, skills } = usePalette();
  const playback = usePlayback();
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={t('blockSound.playWord', { word })}
      onPress={() => playModel(playback, 'word', { text: word })}
      style={[
        styles.pill,
        { borderColor: colors.line, backgroundColor: playback.playing ? skills.speaking.bg : colors.surface },
      ]}
    >
      <Icon name="speaker" size={18} color={skills.speaking.fg} />
      <Text weight="semibold" language={getTarget()} style={styles.word}>
        {word}
      </Text>
    </Pressable>
  );
}

/**
 * Both pill and word may shrink, so a long word stays within its row. Text selection is off
 * because the word is a button.
 */
const styles = StyleSheet.create({
  pill: {
    flexDirection: 'row',
    flexShrink: 1,
    alignItems: 'center',
    gap: 8,
    minHeight: touch.min,
    paddingHorizontal: 14,
    borderWidth: 1,
    borderRadius: radii.pill,
  },
  word: { flexShrink: 1, userSelect: 'none' },
});
