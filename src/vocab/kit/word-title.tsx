/*
 * Writes a word with its article in front and its `ipa` below, leaving out either where it is
 * empty. Article and word are marked with the target language; the `ipa` line is not.
 */
import { StyleSheet, View } from 'react-native';
import { useTarget } from '@/core/target';
import type { VocabWord } from '@/services/http/vocabulary/vocab.records';
import { Text } from '@/ui';
import type { TextVariant } from '@/ui/text';

type WordTitleProps = { word: Pick<VocabWord, 'text' | 'article' | 'ipa'>; size?: TextVariant };

/**
 * The conditions end in null instead of using `&&`, which would leave an empty string inside a
 * `View`, where React Native takes no bare text.
 */
export function WordTitle({ word: { text, article, ipa }, size = 'title' }: WordTitleProps) {
  const [target] = useTarget();
  return (
    <View style={styles.title}>
      <View style={styles.line}>
        {article ? (
          <Text variant="h3" tone="muted" language={target}>
            {article}
          </Text>
        ) : null}
        <Text variant={size} accessibilityRole="header" language={target} style={styles.word}>
          {text}
        </Text>
      </View>
      {ipa ? (
        <Text variant="small" tone="muted">
          {ipa}
        </Text>
      ) : null}
    </View>
  );
}

const styles = StyleSheet.create({
  title: { flexShrink: 1, gap: 2 },
  line: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'baseline', columnGap: 8 },
  word: { flexShrink: 1 },
});
