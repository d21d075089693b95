import { useTranslation } from 'react-i18next';
import { Text as InlineText, StyleSheet } from 'react-native';
import { getTarget } from '@/core/target';
import { Text } from '@/ui';
import { ON_DARK } from '../on-dark';
import { wordPieces } from './word-pieces';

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
      {wordPieces(text).map((piece, place) =>
        piece.word ? (
          <InlineText
            // biome-ignore lint/suspicious/noArrayIndexKey: a line may hold a word twice.
            key={place}
            accessibilityRole="button"
            accessibilityLabel={t('convHelp.wordButton', { word: piece.text })}
            style={piece.text.toLowerCase() === active?.toLowerCase() && styles.active}
            onPress={() => onWord(piece.text)}
          >
            {piece.text}
          </InlineText>
        ) : (
          piece.text
        ),
      )}
    </Text>
  );
}

const styles = StyleSheet.create({ active: { color: ON_DARK.accent, textDecorationLine: 'underline' } });
