import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { formatInteger } from '@/core/formatters';
import { Pressable } from '@/platform/pressable';
import { services } from '@/services';
import { ErrorLine, Icon, Text } from '@/ui';
import { radii, usePalette } from '@/ui/theme';
import { usePlayback } from '@/voice/playback/playback';
import { getSpeechRate } from '@/voice/playback/speech-rate';

export function PlayLine({ line, url }: { line: string; url: string | null }) {
  const { t, i18n } = useTranslation();
  const { colors, skills } = usePalette();
  const { playing, play } = usePlayback();
  const [plays, setPlays] = useState(0);
  const [hasFailed, setFailed] = useState(false);
  const idle = plays > 0 ? 'blockSpell.playAgain' : 'blockSpell.play';
  const label = t(playing ? 'blockSpell.stop' : idle);

  const toggle = () =>
    void play('line', async () => {
      setPlays((count) => count + 1);
      setFailed(false);
      const end = await services.audio.playSample(line, { url: url ?? undefined, rate: getSpeechRate() });
      setFailed(end === 'failed');
    });

  return (
    <>
      <Pressable
        accessibilityRole="button"
        accessibilityLabel={label}
        onPress={toggle}
        style={[styles.row, { backgroundColor: colors.surface, borderColor: colors.line }]}
      >
        <View style={[styles.disc, { backgroundColor: skills.listening.fg }]}>
          <Icon name={playing ? 'pause' : 'play'} size={24} color={colors.surface} />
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
      <ErrorLine message={hasFailed ? t('common.loadFailed') : null} />
    </>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 14, padding: 12, borderWidth: 1, borderRadius: radii.xl },
  disc: { width: 52, height: 52, alignItems: 'center', justifyContent: 'center', borderRadius: radii.pill },
  texts: { flex: 1 },
});
