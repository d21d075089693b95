/*
 * Splits the typed code into syllables and shows each as a coloured pill, with one line of verdict
 * below. Both derive from `syllablePieces` on each render, and nothing is stored.
 */
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { Pill, Text } from '@/ui';
import { syllablePieces } from '../../keyboard/ime-syllables';

const TONES = { ok: 'ok', partial: 'neutral', invalid: 'danger' } as const;

export function SyllableStatus({ typed, syllables }: { typed: string; syllables: readonly string[] }) {
  const { t } = useTranslation();
  const pieces = syllablePieces(typed, syllables);
  // Only the first invalid piece is named, and it outweighs the others.
  const invalid = pieces.find(({ state }) => state === 'invalid');
  // Without an invalid piece, the verdict is good only if all pieces are complete: `ok` and
  // `partial` together give the partial text. An empty list would pass `every` as well, which is
  // why the text below tests the length first.
  const verdict = invalid
    ? t('typing.syllable.invalid', { text: invalid.text })
    : t(pieces.every(({ state }) => state === 'ok') ? 'typing.syllable.ok' : 'typing.syllable.partial');
  return (
    // Unseen until there is something to say, but as high: the keys below must not move after the first letter.
    <View
      collapsable={false}
      aria-hidden={pieces.length === 0}
      style={[styles.status, pieces.length === 0 && styles.unseen]}
    >
      <View style={styles.pieces}>
        {pieces.length === 0 && <Pill label={'\u00a0'} />}
        {pieces.map(({ text, state }, place) => (
          // biome-ignore lint/suspicious/noArrayIndexKey: a syllable may come twice.
          <Pill key={place} label={text} tone={TONES[state]} />
        ))}
      </View>
      <Text variant="caption" tone={invalid ? 'danger' : 'soft'}>
        {pieces.length === 0 ? '\u00a0' : verdict}
      </Text>
    </View>
  );
}

const styles = StyleSheet.create({
  status: { gap: 2 },
  unseen: { opacity: 0 },
  pieces: { flexDirection: 'row', flexWrap: 'wrap', gap: 4 },
});
