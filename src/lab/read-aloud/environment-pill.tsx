/*
 * Shows one of two verdicts on the room as a small coloured label.
 */
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { Icon, Text } from '@/ui';
import { radii, usePalette } from '@/ui/theme';

/** How good the room was for recording when the learner last spoke. */
export function EnvironmentPill({ env }: { env: 'quiet' | 'noisy' }) {
  const { t } = useTranslation();
  const { colors } = usePalette();
  // The tone names both a text tone and a palette colour, so icon and words match.
  const tone = env === 'quiet' ? 'ok' : 'warn';
  // `accessible` joins icon and text into one element for a screen reader. The icon differs too,
  // so colour isn't the only sign.
  return (
    <View accessible style={[styles.pill, { backgroundColor: env === 'quiet' ? colors.okBg : colors.warnBg }]}>
      <Icon name={env === 'quiet' ? 'check' : 'warning'} size={14} color={colors[tone]} />
      <Text variant="caption" weight="semibold" tone={tone} style={styles.label}>
        {t(`lab.env.${env}`)}
      </Text>
    </View>
  );
}

const styles = StyleSheet.create({
  pill: {
    alignSelf: 'flex-start',
    flexDirection: 'row',
    alignItems: 'center',
    gap: 6,
    paddingHorizontal: 12,
    paddingVertical: 5,
    borderRadius: radii.pill,
  },
  label: { flexShrink: 1 },
});
