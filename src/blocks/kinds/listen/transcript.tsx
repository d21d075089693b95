/*
 * Lists the spoken lines with their speakers and sets the one being heard in bold. It keeps no
 * state: the caller decides when it is shown and passes in the place of the current line.
 */
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { useTarget } from '@/core/target';
import type { PathBlockOf } from '@/services/http/path/blocks.records';
import { Card, Text } from '@/ui';
import { usePalette } from '@/ui/theme';

/**
 * `current` is an index into `lines`. Null matches no index, so nothing is bold while nothing
 * plays.
 */
type TranscriptProps = { lines: PathBlockOf<'listen'>['lines']; current: number | null };

export function Transcript({ lines, current }: TranscriptProps) {
  const { t } = useTranslation();
  const { skills } = usePalette();
  const [target] = useTarget();
  // A line without a speaker shows its text alone. Only the text is marked as being in the target
  // language.
  return (
    <Card role="group" accessibilityLabel={t('blocks.listen.transcript')} padding={14} style={styles.card}>
      {lines.map(({ speaker, text }, index) => (
        // biome-ignore lint/suspicious/noArrayIndexKey: the lines never change places.
        <View key={index}>
          {speaker ? (
            <Text variant="caption" weight="bold" style={{ color: skills.listening.fg }}>
              {speaker}
            </Text>
          ) : null}
          <Text variant="bodyS" weight={index === current ? 'bold' : 'regular'} language={target}>
            {text}
          </Text>
        </View>
      ))}
    </Card>
  );
}

const styles = StyleSheet.create({ card: { gap: 10 } });
