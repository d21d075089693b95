/*
 * Draws one row for a pair of sounds: the two sounds first, then whatever the caller passes as
 * children, and last a coloured chip with the level. The level alone decides the chip's colours
 * and wording, so the same row serves the list before a game and the one after it.
 */
import type { ReactNode } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import type { PronunciationLevel } from '@/services/constants';
import { levelBox, Text } from '@/ui';
import { radii, usePalette } from '@/ui/theme';

type ContrastRowProps = { soundA: string; soundB: string; level: PronunciationLevel; children?: ReactNode };

/** Two sounds, and how well the learner tells them apart. */
export function ContrastRow({ soundA, soundB, level, children }: ContrastRowProps) {
  const { t } = useTranslation();
  return (
    <View style={styles.row}>
      <Text weight="semibold" style={styles.sounds}>
        {t('games.catchSound.contrast', { a: soundA, b: soundB })}
      </Text>
      {children}
      <LevelChip level={level} />
    </View>
  );
}

/**
 * The level is part of the translation key, so a new level needs its own text under
 * `games.catchSound.level` as well as its colours in the palette.
 */
function LevelChip({ level }: { level: PronunciationLevel }) {
  const { t } = useTranslation();
  const { levels } = usePalette();
  return (
    <View style={[styles.chip, levelBox(level, 1.5, levels)]}>
      <Text variant="micro" weight="bold" style={{ color: levels[level].fg }}>
        {t(`games.catchSound.level.${level}`)}
      </Text>
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 10 },
  sounds: { flex: 1 },
  chip: { paddingHorizontal: 10, paddingVertical: 3, borderRadius: radii.pill },
});
