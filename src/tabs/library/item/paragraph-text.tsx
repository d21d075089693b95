/*
 * Draws one paragraph as a single text with others nested in it, so that it wraps as running text.
 * `stretchesOf` cuts it into marked words and the text between them; a marked word becomes a link
 * that reports its id, and the spoken segment is highlighted inside either kind.
 */
import { StyleSheet } from 'react-native';
import { getTarget } from '@/core/target';
import { textLink } from '@/platform/accessibility/text-link';
import type { LibraryParagraph } from '@/services/http/home/library.records';
import { Text } from '@/ui';
import { usePalette } from '@/ui/theme';
import { stretchesOf } from './segments';

type ParagraphTextProps = {
  paragraph: LibraryParagraph;
  /** Where the voice is, as an offset into the text. */
  activePos: number | null;
  /**
   * Ids of words, not their texts; they are compared with the `wordId` of a stretch.
   */
  newWords: readonly string[];
  onWord: (wordId: string) => void;
};

export function ParagraphText({ paragraph, activePos, newWords, onWord }: ParagraphTextProps) {
  const { colors } = usePalette();
  return (
    <Text language={getTarget()} accessibilityLabel={paragraph.text}>
      {paragraph.label ? <Text weight="bold">{`${paragraph.label} `}</Text> : null}
      {stretchesOf(paragraph, activePos).map(({ start, wordId, segments }) => {
        // Built before the choice between link and plain text, because the voice may be in either,
        // or in part of a word. With "get up" marked and the voice at "up", the link holds two
        // segments and only the second is highlighted.
        const content = segments.map((segment) =>
          segment.isSpoken ? (
            <Text key={segment.start} testID="spoken" tone="primary" style={{ backgroundColor: colors.primarySoft }}>
              {segment.text}
            </Text>
          ) : (
            segment.text
          ),
        );
        if (wordId === null) return <Text key={start}>{content}</Text>;
        // Marked words that aren't new stay underlined and can be tapped; only the colours differ.
        const isNew = newWords.includes(wordId);
        return (
          <Text
            key={start}
            {...textLink(() => onWord(wordId))}
            tone={isNew ? 'primary' : 'ink'}
            style={[styles.word, { textDecorationColor: isNew ? colors.primary : colors.lineStrong }]}
          >
            {content}
          </Text>
        );
      })}
    </Text>
  );
}

const styles = StyleSheet.create({ word: { textDecorationLine: 'underline' } });
