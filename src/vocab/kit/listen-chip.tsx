/*
 * Draws a pill-shaped button that offers a sound and, while it plays, offers to stop it. It holds
 * no state: `playing` decides icon and text, and the same `onPress` serves both cases, so the
 * caller's handler has to tell starting from stopping.
 */
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { Pressable } from '@/platform/pressable';
import { Icon, Text } from '@/ui';
import { radii, touch, usePalette } from '@/ui/theme';

type ListenChipProps = { label: string; playing: boolean; onPress: () => void };

/**
 * The accessibility label stays `label` even while the visible text reads as pause. A screen
 * reader learns that the sound is playing from the selected state instead.
 */
export function ListenChip({ label, playing, onPress }: ListenChipProps) {
  const { t } = useTranslation();
  const { colors } = usePalette();
  return (
    <View style={styles.place}>
      <Pressable
        accessibilityRole="button"
        accessibilityLabel={label}
        accessibilityState={{ selected: playing }}
        onPress={() => onPress()}
        style={({ pressed }) => [styles.chip, { backgroundColor: colors.primarySoft, opacity: pressed ? 0.85 : 1 }]}
      >
        <Icon name={playing ? 'close' : 'speaker'} size={18} color={colors.primaryInk} />
        <Text variant="small" weight="semibold" tone="primary" style={styles.label}>
          {playing ? t('listening.pause') : label}
        </Text>
      </Pressable>
    </View>
  );
}

const styles = StyleSheet.create({
  // The chip keeps its own width in a column that stretches, and follows one that centres.
  place: { flexDirection: 'row' },
  chip: {
    minHeight: touch.min,
    flexShrink: 1,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 6,
    paddingHorizontal: 14,
    borderRadius: radii.pill,
  },
  label: { flexShrink: 1, userSelect: 'none' },
});
