/*
 * Draws one language as a tile to choose and lays such tiles out in two columns. The grid is the
 * radio group and the tiles are its radios; which one is selected is decided by the caller. The
 * grid measures its own width, because the exact width of a column is known only after the first
 * layout.
 */
import { type ReactNode, useState } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import type { FlagShapes } from '@/core/target';
import { Pressable } from '@/platform/pressable';
import { Icon, Text } from '@/ui';
import { choiceFrame } from '@/ui/forms/choice-frame';
import { spoken } from '@/ui/spoken';
import { radii, usePalette } from '@/ui/theme';
import { LangFlag } from './lang-flag';

/**
 * Used for the grid's spacing and for the cell width; if the two differed, a pair of cells would
 * no longer fill a row exactly.
 */
const GAP = 10;

type LanguageTileProps = {
  code: string;
  /**
   * Without a name the code stands as the title, in capitals.
   */
  name: string | null;
  /**
   * An empty text leaves the second line out.
   */
  sub: string;
  flag: FlagShapes | null;
  /** Not open yet: shown, but can't be chosen. */
  soon: boolean;
  selected: boolean;
  onPress: () => void;
};

export function LanguageTile({ code, name, sub, flag, soon, selected, onPress }: LanguageTileProps) {
  const { t } = useTranslation();
  const { colors } = usePalette();
  const title = name ?? code.toUpperCase();
  // The note that a language comes later takes the place of `sub`, on the tile and in what is read
  // out.
  const line = soon ? t('l1Pick.soon') : sub;
  return (
    <Pressable
      accessibilityRole="radio"
      accessibilityState={{ selected, disabled: soon }}
      accessibilityLabel={spoken(title, line)}
      accessibilityLanguage={code}
      disabled={soon}
      onPress={onPress}
      style={[styles.tile, choiceFrame(selected, colors, 1), soon && !selected && { backgroundColor: colors.canvas }]}
    >
      <View style={styles.top}>
        <LangFlag flag={flag} width={44} dimmed={soon} />
        {selected && (
          <View style={[styles.check, { backgroundColor: colors.primary }]}>
            <Icon name="check" size={14} color={colors.onPrimary} />
          </View>
        )}
      </View>
      <Text weight="bold" tone={soon ? 'faint' : 'ink'}>
        {title}
      </Text>
      {line !== '' && (
        <Text variant="small" tone="muted">
          {line}
        </Text>
      )}
    </Pressable>
  );
}

/** Two columns of tiles, of which one is chosen. */
export function Grid({ children }: { children: ReactNode[] }) {
  const [width, setWidth] = useState(0);
  // At a width of 350 each cell gets 170, and 170 + 10 + 170 fills the row. Before the first
  // layout the width is 0, and cells of 46% that grow stand in. Those would stretch a lone last
  // tile across the whole row; the measured width keeps it in its column. Children that are `null`
  // or `false` are dropped below and leave no empty cell.
  const cell = width > 0 ? { width: (width - GAP) / 2 } : styles.unmeasured;
  return (
    <View
      accessibilityRole="radiogroup"
      style={styles.grid}
      onLayout={(event) => setWidth(event.nativeEvent.layout.width)}
    >
      {children.filter(Boolean).map((tile, index) => (
        // biome-ignore lint/suspicious/noArrayIndexKey: the tiles keep their places.
        <View key={index} style={cell}>
          {tile}
        </View>
      ))}
    </View>
  );
}

/**
 * A tile grows to the height of its cell, so two in a row end level even if only one has a second
 * line.
 */
const styles = StyleSheet.create({
  grid: { flexDirection: 'row', flexWrap: 'wrap', gap: GAP },
  unmeasured: { flexBasis: '46%', flexGrow: 1 },
  tile: { minHeight: 108, padding: 14, gap: 4, borderRadius: radii.xl, flexGrow: 1 },
  top: { flexDirection: 'row', justifyContent: 'space-between', marginBottom: 6 },
  check: { width: 22, height: 22, borderRadius: 11, alignItems: 'center', justifyContent: 'center' },
});
