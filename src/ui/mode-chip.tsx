/*
 * Draws a mode's translated name as a pill, in the colours the current palette holds for that
 * mode.
 */
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { readAsOne } from '@/platform/accessibility/read-as-one';
import { Text } from './text';
import { radii, type ScreenMode, usePalette } from './theme';

export function ModeChip({ mode }: { mode: ScreenMode }) {
  const { t } = useTranslation();
  const { bg, fg } = usePalette().modes[mode];
  // Used twice: as the visible text, and inside the longer modes.a11y phrase that readAsOne gets
  // for the whole chip.
  const name = t(`modes.${mode}`);
  return (
    <View {...readAsOne(t('modes.a11y', { mode: name }))} style={[styles.chip, { backgroundColor: bg }]}>
      <Text variant="micro" weight="bold" style={[styles.name, { color: fg }]}>
        {name}
      </Text>
    </View>
  );
}

const styles = StyleSheet.create({
  chip: { paddingHorizontal: 12, paddingVertical: 6, borderRadius: radii.pill },
  name: { letterSpacing: 0.7 },
});
