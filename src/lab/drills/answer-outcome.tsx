import { StyleSheet } from 'react-native';
import { LiveView, Text } from '@/ui';
import { usePalette } from '@/ui/theme';

/** The line under the answers that tells how the learner did; null until they have answered. */
export function AnswerOutcome({ isRight, text }: { isRight: boolean; text: string | null }) {
  const { levels } = usePalette();
  return (
    <LiveView>
      {text !== null && (
        <Text variant="bodyS" weight="semibold" style={[styles.text, { color: levels[isRight ? 'good' : 'bad'].fg }]}>
          {text}
        </Text>
      )}
    </LiveView>
  );
}

const styles = StyleSheet.create({ text: { marginTop: 14 } });
