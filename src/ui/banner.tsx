/*
 * Shows a message, with an optional title, in a coloured box that has the role of an alert. The
 * variant picks a look that holds names of palette colours, not the colours themselves; they are
 * looked up at each render, so the banner follows the theme. An icon from the caller replaces only
 * the look's icon and keeps its colour.
 */
import { StyleSheet, View } from 'react-native';
import { Icon, type IconName } from './icon';
import { LiveView } from './live-view';
import { Text } from './text';
import { type PaletteColors, radii, usePalette } from './theme';

type BannerVariant = 'info' | 'warn' | 'ok';

type BannerLook = { fill: keyof PaletteColors; iconColor: keyof PaletteColors; icon: IconName };
/**
 * The `Record` type asks for a look for each variant, so a new one doesn't compile until it has an
 * entry here.
 */
const LOOKS: Record<BannerVariant, BannerLook> = {
  info: { fill: 'primarySoft', iconColor: 'primaryInk', icon: 'info' },
  warn: { fill: 'warnBg', iconColor: 'warn', icon: 'warning' },
  ok: { fill: 'okBg', iconColor: 'ok', icon: 'check' },
};

type BannerProps = { variant?: BannerVariant; title?: string; message: string; icon?: IconName };

export function Banner({ variant = 'info', title, message, icon }: BannerProps) {
  const { colors } = usePalette();
  const look = LOOKS[variant];
  // `accessible` makes the box one element for a screen reader, which reads title and message
  // together. A button put inside couldn't be reached by itself there.
  return (
    <LiveView accessible accessibilityRole="alert" style={[styles.banner, { backgroundColor: colors[look.fill] }]}>
      <View style={styles.icon}>
        <Icon name={icon ?? look.icon} size={22} color={colors[look.iconColor]} />
      </View>
      <View style={styles.texts}>
        {title ? (
          <Text variant="bodyS" weight="bold">
            {title}
          </Text>
        ) : null}
        <Text variant="small" tone="soft">
          {message}
        </Text>
      </View>
    </LiveView>
  );
}

/**
 * `flex: 1` gives the texts the width that the icon leaves, so a long message wraps instead of
 * running out of the box.
 */
const styles = StyleSheet.create({
  banner: { flexDirection: 'row', padding: 12, gap: 12, borderRadius: radii.lg },
  icon: { marginTop: 1 },
  texts: { flex: 1 },
});
