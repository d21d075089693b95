/*
 * Two lines that the steps of a block share: a muted one for the learner's place, and a verdict on
 * an answer.
 */
import { StyleSheet } from 'react-native';
import { Icon, LiveView, Text } from '@/ui';
import { usePalette } from '@/ui/theme';

export function StepLine({ text }: { text: string }) {
  return (
    <Text variant="small" weight="semibold" tone="muted">
      {text}
    </Text>
  );
}

/**
 * The live view and the alert role are for screen readers, which should speak the verdict when it
 * appears. The icon says the same as the colour, for those who can't tell the colours apart.
 */
export function Verdict({ isRight, text }: { isRight: boolean; text: string }) {
  const { colors } = usePalette();
  const tone = isRight ? 'ok' : 'danger';
  return (
    <LiveView accessible accessibilityRole="alert" style={styles.row}>
      <Icon name={isRight ? 'check' : 'close'} size={20} color={colors[tone]} />
      <Text variant="bodyS" weight="semibold" tone={tone} style={styles.text}>
        {text}
      </Text>
    </LiveView>
  );
}

const styles = StyleSheet.create({ row: { flexDirection: 'row', alignItems: 'center', gap: 8 }, text: { flex: 1 } });
