/*
 * Gives a language a round mark of one size, whether it has a flag or not. The flag is cropped to
 * a circle; without one, the code stands in capitals on a coloured disc, `vi` as "VI". Both are
 * hidden from screen readers, so the name must be given beside the mark.
 */
import { StyleSheet, View } from 'react-native';
import type { FlagShapes } from '@/core/target';
import { Text } from '@/ui';
import { usePalette } from '@/ui/theme';
import { LangFlag } from './lang-flag';

type LanguageBadgeProps = { locale: string; selected?: boolean; size?: number };

/** A language's code in a circle, where it has no flag. */
function LanguageBadge({ locale, selected = false, size = 36 }: LanguageBadgeProps) {
  const { colors } = usePalette();
  const circle = {
    width: size,
    height: size,
    borderRadius: size / 2,
    backgroundColor: selected ? colors.primary : colors.primarySoft,
  };
  return (
    <View aria-hidden style={[styles.badge, circle]}>
      <Text
        variant="caption"
        weight="bold"
        style={[styles.code, { color: selected ? colors.surface : colors.primaryInk }]}
      >
        {locale.toUpperCase()}
      </Text>
    </View>
  );
}

/**
 * Both branches get the same `size`, so marks with and without a flag line up in a list.
 */
export function LanguageMark({ code, flag, size = 36 }: { code: string; flag: FlagShapes | null; size?: number }) {
  return flag ? <LangFlag flag={flag} width={size} round /> : <LanguageBadge locale={code} size={size} />;
}

const styles = StyleSheet.create({
  badge: { alignItems: 'center', justifyContent: 'center' },
  code: { letterSpacing: 0.5 },
});
