/*
 * Shows what goes with a character while it is learnt: a button to hear it, its readings, a word
 * that holds it and the parts it is made of. CharInfo lays these out and passes `isBlanked` on to
 * WordLine, which then hides the character inside the word, while the parts are dropped
 * altogether. Readings and parts take no room where their lists are empty.
 */
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { getTarget } from '@/core/target';
import { Pressable } from '@/platform/pressable';
import type { HandwriteChar } from '@/services/http/path/blocks.records';
import { Icon, Text } from '@/ui';
import { radii, touch, usePalette } from '@/ui/theme';
import { playModel } from '@/voice/playback/play-model';
import { usePlayback } from '@/voice/playback/playback';

/** `isBlanked` leaves out all that would give the character's shape away. */
type CharInfoProps = { char: HandwriteChar; isBlanked?: boolean };

/**
 * Sound and readings stay even when blanked, since they tell how the character is said and not how
 * it is drawn. A caller that leaves `isBlanked` out gets everything.
 */
export function CharInfo({ char, isBlanked = false }: CharInfoProps) {
  const { t } = useTranslation();
  const { colors } = usePalette();
  return (
    <View style={styles.info}>
      <View style={styles.row}>
        <ListenButton char={char} />
        {char.readings.length > 0 && <Text variant="lead">{char.readings.join(' · ')}</Text>}
      </View>
      <WordLine char={char} isBlanked={isBlanked} />
      {!isBlanked && char.components.length > 0 && (
        <View style={styles.row}>
          <Text variant="small" tone="muted">
            {t('handwrite.components')}
          </Text>
          {char.components.map((part, place) => (
            // biome-ignore lint/suspicious/noArrayIndexKey: a character may be made of the same part twice.
            <View key={place} style={[styles.part, { backgroundColor: colors.chip }]}>
              <Text language={getTarget()}>{part}</Text>
            </View>
          ))}
        </View>
      )}
    </View>
  );
}

function ListenButton({ char }: CharInfoProps) {
  const { t } = useTranslation();
  const { fg, bg } = usePalette().skills.listening;
  const playback = usePlayback();
  // Label, icon and the name for screen readers all hang on this one flag, so they change
  // together.
  const isPlaying = playback.playing !== null;
  const label = t(isPlaying ? 'handwrite.stop' : 'handwrite.listen');
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={label}
      onPress={() => playModel(playback, 'char', { text: char.c, audioUrl: char.audioUrl })}
      style={[styles.listen, { backgroundColor: bg }]}
    >
      <Icon name={isPlaying ? 'pause' : 'speaker'} size={18} color={fg} />
      <Text variant="small" weight="bold" style={{ color: fg }}>
        {label}
      </Text>
    </Pressable>
  );
}

/**
 * A word without a meaning gets the sentence that has no place for one.
 */
function WordLine({ char, isBlanked }: CharInfoProps) {
  const { t } = useTranslation();
  if (!char.word) return null;
  const { text, meaning } = char.word;
  // Splitting and joining replaces the character wherever it stands, while `replace` with a plain
  // string would stop at the first place. With "A" as the character and "_" as the blank, "ABA"
  // becomes "_B_".
  const word = isBlanked ? text.split(char.c).join(t('handwrite.blank')) : text;
  return (
    <Text variant="small" tone="soft">
      {meaning ? t('handwrite.inWord', { word, meaning }) : t('handwrite.inWordPlain', { word })}
    </Text>
  );
}

const styles = StyleSheet.create({
  info: { flexShrink: 1, gap: 4 },
  row: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', columnGap: 8, rowGap: 4 },
  part: { paddingHorizontal: 8, borderRadius: radii.sm },
  // As wide for "Stop" as for "Listen": the readings beside it, and with them the pad, stay where they are.
  listen: {
    minWidth: 96,
    minHeight: touch.min,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 6,
    paddingHorizontal: 12,
    borderRadius: radii.pill,
  },
});
