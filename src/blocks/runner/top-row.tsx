/*
 * Draws a close button, a progress bar that takes up the width left over, and the learner's place
 * as text, all in one row.
 */
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import type { PathSkill } from '@/services/constants';
import { IconButton, ProgressBar, Text } from '@/ui';
import { usePalette } from '@/ui/theme';

type TopRowProps = { place: string; done: number; skill: PathSkill | null; onClose: () => void };

export function TopRow({ place, done, skill, onClose }: TopRowProps) {
  const { t } = useTranslation();
  const { skills } = usePalette();
  // The place is given to the bar as its label, and the visible copy is hidden from screen
  // readers, so that it isn't read twice. Without a skill the bar gets no colour from here.
  return (
    <View style={styles.row}>
      <IconButton icon="close" label={t('common.close')} onPress={onClose} style={styles.close} />
      <View style={styles.bar}>
        <ProgressBar value={done} height={8} color={skill ? skills[skill].fg : undefined} label={place} />
      </View>
      <Text aria-hidden variant="caption" weight="semibold" tone="muted">
        {place}
      </Text>
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  close: { marginStart: -12, marginEnd: -6 },
  bar: { flex: 1 },
});
