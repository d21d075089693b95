/*
 * Draws an answer spelt by tapping letter tiles. State holds tile places rather than letters, so
 * two tiles with the same letter stay apart. A tap in the tray or in the box goes through one
 * function, which updates the ref, then the state for drawing, then reports the spelt word through
 * onChange. The box starts from the word in the given answer and afterwards follows its own state.
 * The button at the bottom comes ready-made from the caller.
 */
import { useRef, useState } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { Pressable } from '@/platform/pressable';
import { Button, Text } from '@/ui';
import { radii, touch, usePalette } from '@/ui/theme';
import type { PaneProps } from './pane';

/** The tiles that spell a word, by their places; none if they can't. */
function fromWord(word: string, letters: readonly string[]): number[] {
  // Tiles used up so far: 'see' from e, s, e takes 1 for s, 0 for the first e and 2 for the
  // second, giving [1, 0, 2].
  const placed: number[] = [];
  for (const char of word) {
    const tile = letters.findIndex((letter, place) => letter === char && !placed.includes(place));
    // One character without a free tile gives up the whole word, so the box starts empty rather
    // than with half of it.
    if (tile < 0) return [];
    placed.push(tile);
  }
  return placed;
}

export function TilesPane({ item, value, onChange, primary }: PaneProps) {
  const { t } = useTranslation();
  const { colors } = usePalette();
  const letters = item.letters ?? [];
  // Read on the first render only, so a later change of value.final doesn't move the tiles.
  // Another item needs a fresh mount, which the key in TypingBlock brings about.
  const [placed, setPlaced] = useState(() => fromWord(value.final ?? '', letters));
  // Taps may come faster than the tiles are drawn.
  const newest = useRef(placed);
  // One tile high until the tray has been measured. The tray keeps all its tiles, used ones merely
  // disabled, so its height doesn't shrink as the word grows.
  const [trayHeight, setTrayHeight] = useState(touch.min);
  const spell = (tiles: readonly number[]) => tiles.map((tile) => letters[tile]).join('');

  // Puts a tile at the end of the word or takes it out, and reports the result.
  function move(tile: number, isPlaced: boolean) {
    // The tile is removed first in both cases, so a quick double tap can't place it twice. From
    // [1, 0], adding 2 gives [1, 0, 2], and removing 1 from that gives [0, 2].
    const tiles = newest.current.filter((other) => other !== tile).concat(isPlaced ? [tile] : []);
    newest.current = tiles;
    setPlaced(tiles);
    // An emptied box reports null, not an empty string. Just this one field is returned, whatever
    // the answer held before.
    onChange(() => ({ final: spell(tiles) || null }));
  }
  return (
    <View style={styles.pane}>
      <View
        role="group"
        accessibilityLabel={t('typing.kb.composing', { text: spell(placed) })}
        style={[styles.box, { backgroundColor: colors.surface, borderColor: colors.primary }]}
      >
        {/* With room for all of them from the start, so that the tray stays under the finger. */}
        <View style={[styles.tiles, { minHeight: trayHeight }]}>
          {placed.length === 0 && (
            <Text variant="small" tone="muted">
              {t('typing.tilesPlaceholder')}
            </Text>
          )}
          {placed.map((tile) => (
            <Tile key={tile} text={spell([tile])} action="removeLetter" onPress={() => move(tile, false)} />
          ))}
        </View>
      </View>
      <View
        onLayout={({ nativeEvent }) => setTrayHeight(nativeEvent.layout.height)}
        style={[styles.tiles, styles.tray]}
      >
        {letters.map((text, tile) => (
          <Tile
            // biome-ignore lint/suspicious/noArrayIndexKey: a word may hold a letter twice.
            key={tile}
            text={text}
            action="addLetter"
            disabled={placed.includes(tile)}
            onPress={() => move(tile, true)}
          />
        ))}
      </View>
      <Button {...primary} />
    </View>
  );
}

/**
 * The action chooses both the spoken label and the fill, so its values must match the translation
 * keys under "typing.".
 */
type TileProps = { text: string; action: 'addLetter' | 'removeLetter'; disabled?: boolean; onPress: () => void };

function Tile({ text, action, disabled = false, onPress }: TileProps) {
  const { t } = useTranslation();
  const { colors } = usePalette();
  const fill = action === 'addLetter' ? colors.surface : colors.primarySoft;
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={t(`typing.${action}`, { text })}
      disabled={disabled}
      onPress={onPress}
      style={[styles.tile, { backgroundColor: fill, borderColor: colors.lineStrong, opacity: disabled ? 0.3 : 1 }]}
    >
      <Text variant="h3" selectable={false}>
        {text}
      </Text>
    </Pressable>
  );
}

/**
 * The tray's side margin of 8 equals the box's padding of 6 plus its border of 2. Both rows of
 * tiles thus get the same width, and the height measured on the tray suits the box. Changing one
 * of these numbers means changing the others.
 */
const styles = StyleSheet.create({
  pane: { gap: 12 },
  box: { padding: 6, borderWidth: 2, borderRadius: radii.lg },
  tiles: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    alignContent: 'center',
    justifyContent: 'center',
    gap: 6,
  },
  tray: { marginHorizontal: 8 },
  tile: {
    minWidth: touch.min,
    minHeight: touch.min,
    paddingHorizontal: 6,
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 1,
    borderRadius: radii.sm,
  },
});
