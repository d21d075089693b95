/*
 * Centres an icon on a coloured tile whose corners and icon size follow from the tile's size.
 */
import { StyleSheet, View } from 'react-native';
import { Icon, type IconName } from './icon';
import { radii, usePalette } from './theme';

const FULL_SIZE = 40;

type IconTileProps = { icon: IconName; size?: number; pair?: { fg: string; bg: string }; round?: boolean };

/** An icon on a rounded square, in the primary colours unless others are given. */
export function IconTile({ icon, size = FULL_SIZE, pair, round = false }: IconTileProps) {
  const { colors } = usePalette();
  // A given pair replaces both colours together, so the icon never mixes one of its own with one
  // from the theme.
  const { fg, bg } = pair ?? { fg: colors.primaryInk, bg: colors.primarySoft };
  // A tile of 40 gets an 18-to-20 step up: icon 20 and medium corners; one of 32 gets icon 18 and
  // small corners. A check stays at 16 with a thicker line in both.
  const isSmall = size < FULL_SIZE;
  const borderRadius = round ? radii.pill : isSmall ? radii.sm : radii.md;
  return (
    <View style={[styles.tile, { width: size, height: size, borderRadius, backgroundColor: bg }]}>
      {icon === 'check' ? (
        <Icon name={icon} size={16} color={fg} strokeWidth={3} />
      ) : (
        <Icon name={icon} size={isSmall ? 18 : 20} color={fg} />
      )}
    </View>
  );
}

const styles = StyleSheet.create({ tile: { alignItems: 'center', justifyContent: 'center' } });
