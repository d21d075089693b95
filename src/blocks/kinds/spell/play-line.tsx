/*
 * A button that plays one spelled line and counts how often it was played. The line player holds
 * the state: a press toggles it, and the label, the icon and the count follow from what it
 * returns. Whatever else it returns goes on to Silence.
 */
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { formatInteger } from '@/core/formatters';
import { Pressable } from '@/platform/pressable';
import { Icon, Text } from '@/ui';
import { radii, usePalette } from '@/ui/theme';
import { Silence } from '@/voice/playback/silence';
import { useLinePlayer } from '@/voice/playback/use-line-player';

export function PlayLine({ line, url }: { line: string; url: string | null }) {
  const { t, i18n } = useTranslation();
  const { colors, skills } = usePalette();
  // The player takes a list, so the single line is wrapped in one. The url may be null, and the
  // text goes along in either case.
  const { isPlaying, plays, toggle, ...sound } = useLinePlayer([{ text: line, audioUrl: url }]);
  const idle = plays > 0 ? 'blockSpell.playAgain' : 'blockSpell.play';
  // Playing outranks the count: a line on its second round offers to stop, and once stopped with
  // plays above 0 it offers to play again. The same label is shown and read out.
  const label = t(isPlaying ? 'blockSpell.stop' : idle);

  return (
    <>
      <Pressable
        accessibilityRole="button"
        accessibilityLabel={label}
        onPress={toggle}
        style={[styles.row, { backgroundColor: colors.surface, borderColor: colors.line }]}
      >
        <View style={[styles.disc, { backgroundColor: skills.listening.fg }]}>
          <Icon name={isPlaying ? 'pause' : 'play'} size={24} color={colors.surface} />
        </View>
        <View style={styles.texts}>
          <Text weight="bold">{label}</Text>
          {plays > 0 && (
            <Text variant="micro" tone="muted">
              {t('blockSpell.plays', { count: plays, n: formatInteger(plays, i18n.language) })}
            </Text>
          )}
        </View>
      </Pressable>
      <Silence sound={sound} />
    </>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 14, padding: 12, borderWidth: 1, borderRadius: radii.xl },
  disc: { width: 52, height: 52, alignItems: 'center', justifyContent: 'center', borderRadius: radii.pill },
  texts: { flex: 1 },
});
