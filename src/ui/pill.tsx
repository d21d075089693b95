import { StyleSheet, View } from 'react-native';
import { Text } from './text';
import { type Palette, radii, usePalette } from './theme';

type PillTone = 'primary' | 'neutral' | 'ok' | 'warn' | 'danger' | 'dark';

function lookOf(tone: PillTone, { name, colors }: Palette): { fill: string; color: string } {
  switch (tone) {
    case 'primary':
      return { fill: colors.primarySoft, color: colors.primaryInk };
    case 'neutral':
      return { fill: colors.chip, color: colors.inkSoft };
    case 'ok':
      return { fill: colors.okBg, color: colors.ok };
    case 'warn':
      return { fill: colors.warnBg, color: colors.warn };
    case 'danger':
      return { fill: colors.dangerBg, color: colors.danger };
    case 'dark':
      return { fill: name === 'dark' ? colors.lineStrong : colors.ink, color: colors.onDark };
  }
}

type PillProps = { label: string; tone?: PillTone; uppercase?: boolean; language?: string };

export function Pill({ label, tone = 'primary', uppercase = false, language }: PillProps) {
  const look = lookOf(tone, usePalette());
  return (
    <View style={[styles.pill, { backgroundColor: look.fill }]}>
      <Text
        variant="micro"
        weight="bold"
        language={language}
        style={[{ color: look.color }, uppercase && styles.uppercase]}
      >
        {label}
      </Text>
    </View>
  );
}

const styles = StyleSheet.create({
  pill: { alignSelf: 'flex-start', paddingHorizontal: 10, paddingVertical: 3, borderRadius: radii.pill },
  uppercase: { textTransform: 'uppercase', letterSpacing: 0.5 },
});
