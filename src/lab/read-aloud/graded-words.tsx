import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import type { PronunciationWord } from '@/services/http/lab/pronunciation-result.records';
import { Card, WordChip } from '@/ui';

type GradedWordsProps = {
  words: readonly PronunciationWord[];
  onOpen: (word: PronunciationWord) => void;
  /** Below the words. */
  children?: ReactNode;
};

/** A sentence whose words show how well they were said, and open their details. */
export function GradedWords({ words, onOpen, children }: GradedWordsProps) {
  return (
    <Card style={styles.card}>
      <View style={styles.words}>
        {words.map((word, place) => (
          <WordChip
            // biome-ignore lint/suspicious/noArrayIndexKey: a sentence can hold a word twice; only its place is its own.
            key={place}
            word={word.text}
            ipa={word.ipa ?? undefined}
            level={word.level}
            onPress={() => onOpen(word)}
          />
        ))}
      </View>
      {children}
    </Card>
  );
}

const styles = StyleSheet.create({
  card: { gap: 16 },
  words: { flexDirection: 'row', flexWrap: 'wrap', gap: 8 },
});
