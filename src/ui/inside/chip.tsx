/*
 * Lays out an optional icon, a bold label and any children in a row on a coloured pill. Other view
 * props pass through to the outer view, and the caller's styles come last in their lists, so they
 * win over the pair's colours and the defaults.
 */
import { type StyleProp, StyleSheet, type TextStyle, View, type ViewProps } from 'react-native';
import { Icon, type IconName } from '../icon';
import { Text } from '../text';
import { radii } from '../theme';

type ChipProps = ViewProps & {
  pair: { fg: string; bg: string };
  icon?: IconName;
  /**
   * Left out, it falls to the default of `Icon`, which is 24.
   */
  iconSize?: number;
  label: string;
  /** The label's, where it isn't the app's own. */
  language?: string;
  labelStyle?: StyleProp<TextStyle>;
};

/** The round-ended label that the kit's pills share; `children` follow the text. */
export function Chip({
  pair: { fg, bg },
  icon,
  iconSize,
  label,
  language,
  style,
  labelStyle,
  children,
  ...rest
}: ChipProps) {
  return (
    <View {...rest} style={[styles.chip, { backgroundColor: bg }, style]}>
      {icon && <Icon name={icon} size={iconSize} color={fg} strokeWidth={icon === 'check' ? 3 : 2} />}
      <Text variant="micro" weight="bold" language={language} style={[styles.label, { color: fg }, labelStyle]}>
        {label}
      </Text>
      {children}
    </View>
  );
}

/**
 * The label may shrink, so a long one gives way within the full width instead of pushing out its
 * neighbours. Digits of equal width keep the pill steady while a number changes.
 */
const styles = StyleSheet.create({
  chip: {
    flexDirection: 'row',
    alignItems: 'center',
    alignSelf: 'flex-start',
    maxWidth: '100%',
    gap: 6,
    paddingHorizontal: 10,
    paddingVertical: 4,
    borderRadius: radii.pill,
  },
  label: { flexShrink: 1, fontVariant: ['tabular-nums'] },
});
