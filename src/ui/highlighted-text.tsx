import { getTarget } from '@/core/target';
import { partAt } from './inside/spoken-parts';
import { Text } from './text';
import { usePalette } from './theme';

type HighlightedTextProps = {
  text: string;
  /** Where the voice is, as an offset into the text. */
  activePos?: number | null;
  /** Unless told, the one that the learner studies. */
  language?: string;
};

/** A sentence in which the word that is being spoken stands out. */
export function HighlightedText({ text, activePos, language = getTarget() }: HighlightedTextProps) {
  const { colors } = usePalette();
  const part = partAt(text, activePos);
  if (!part) {
    return (
      <Text variant="sentence" language={language}>
        {text}
      </Text>
    );
  }
  return (
    <Text variant="sentence" language={language} accessibilityLabel={text}>
      {text.slice(0, part.start)}
      <Text variant="sentence" style={{ backgroundColor: colors.primarySoft, color: colors.primaryInk }}>
        {text.slice(part.start, part.end)}
      </Text>
      {text.slice(part.end)}
    </Text>
  );
}
