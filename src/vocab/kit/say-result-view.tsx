import { StyleSheet, View } from 'react-native';
import type { PronunciationResult } from '@/services/http/lab/pronunciation-result.records';
import { PhonemeGrid, WordChip } from '@/ui';

type SayResultViewProps = {
  result: PronunciationResult;
  /** One word was asked for: its sounds are shown, where the grader names them. */
  single?: boolean;
};

export function SayResultView({ result: { words }, single = false }: SayResultViewProps) {
  // The grader takes each syllable of a Chinese word for a word.
  const hasSounds = words.length > 0 && words.every(({ phonemes }) => phonemes.length > 0);
  if (single && hasSounds) return <PhonemeGrid cells={words.flatMap(({ phonemes }) => phonemes)} />;
  return (
    <View style={styles.words}>
      {words.map(({ text, level }, place) => (
        // biome-ignore lint/suspicious/noArrayIndexKey: a sentence can hold a word twice.
        <WordChip key={place} word={text} level={level} />
      ))}
    </View>
  );
}

const styles = StyleSheet.create({ words: { flexDirection: 'row', flexWrap: 'wrap', gap: 6 } });
