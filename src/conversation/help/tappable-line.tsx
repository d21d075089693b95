import { useTranslation } from 'react-i18next';
import { Text as InlineText, StyleSheet } from 'react-native';
import { getTarget } from '@/core/target';
import { WORD_BUTTON_ROLE } from '@/platform/accessibility/text-link';
import { Text } from '@/ui';
import { ON_DARK } from '../on-dark';
import { closingMarks, wordPieces } from './word-pieces';

type TappableLineProps = {
  text: string;
  /** The word that is being looked up. */
  active: string | null;
  onWord: (word: string) => void;
};

export function TappableLine({ text, active, onWord }: TappableLineProps) {
  const { t } = useTranslation();
  return (
    <Text variant="h3" weight="semibold" tone="onDark" language={getTarget()}>
      {wordPieces(text).map((piece, place, pieces) =>
        piece.word ? (
          <InlineText
            // biome-ignore lint/suspicious/noArrayIndexKey: a line may hold a word twice.
            key={place}
            accessibilityRole={WORD_BUTTON_ROLE}
            accessibilityLabel={t('convHelp.wordButton', { word: piece.text })}
            onPress={() => onWord(piece.text)}
          >
            <InlineText style={piece.text.toLowerCase() === active?.toLowerCase() && styles.active}>
              {piece.text}
            </InlineText>
            {/* A browser breaks the line around a button: outside it, a "?" could stand alone on the next. */}
            {closingMarks(pieces[place + 1])}
          </InlineText>
        ) : (
          piece.text.slice(place === 0 ? 0 : closingMarks(piece).length)
        ),
      )}
    </Text>
  );
}

const styles = StyleSheet.create({ active: { color: ON_DARK.accent, textDecorationLine: 'underline' } });
