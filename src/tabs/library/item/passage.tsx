/*
 * Shows the paragraphs, reads them aloud where the text is of the kind to listen to, and opens a
 * sheet for a tapped word. The reading state and the added words live here, above the paragraphs
 * and the sheet, and go down as props. A tap comes back up as a word id and sets the sheet.
 */
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import type { LibraryText } from '@/services/http/home/library.records';
import { Button, Card, Text } from '@/ui';
import { RateSlider } from '@/voice/playback/rate-slider';
import { ParagraphText } from './paragraph-text';
import { useAddedWords } from './use-added-words';
import { useReadAloud } from './use-read-aloud';
import { WordSheet } from './word-sheet';

/** The text itself: to read, to hear, and to look words up in. */
export function Passage({ item: { kind, paragraphs, newWords } }: { item: LibraryText }) {
  const { t } = useTranslation();
  // `active` names one paragraph by its index. That paragraph alone gets the position; the others
  // get null and draw no mark.
  const { active, toggle } = useReadAloud(paragraphs);
  // A closed sheet stays, to slide away; each opening gets a fresh one.
  const [sheet, setSheet] = useState<{ wordId: string; opening: number; isOpen: boolean } | null>(null);
  // Kept here and not in the sheet, whose state is lost at each opening. A word that was added
  // still shows as added when it is tapped again.
  const { added, add } = useAddedWords();
  const hint = t('library.tapHint');

  // `opening` is the sheet's key: the first tap makes it 1, the next 2, even for the same word, so
  // a load that failed starts anew. Closing changes only `isOpen`; with the key and the word
  // unchanged, the sheet stays mounted while it slides away.
  return (
    <>
      {kind === 'listen' && (
        <View style={styles.player}>
          <Button
            variant="secondary"
            icon={active ? 'pause' : 'play'}
            label={t(active ? 'library.stop' : 'library.play')}
            onPress={toggle}
          />
          <RateSlider compact />
        </View>
      )}
      <Card style={styles.paragraphs}>
        {paragraphs.map((paragraph, index) => (
          <ParagraphText
            // biome-ignore lint/suspicious/noArrayIndexKey: paragraphs have no id, and never move.
            key={index}
            paragraph={paragraph}
            activePos={active?.index === index ? active.position : null}
            newWords={newWords}
            onWord={(wordId) => setSheet((last) => ({ wordId, opening: (last?.opening ?? 0) + 1, isOpen: true }))}
          />
        ))}
      </Card>
      {paragraphs.some(({ words }) => words.length > 0) && (
        <Text variant="caption" tone="muted">
          {newWords.length > 0 ? `${hint} ${t('library.newWords', { count: newWords.length })}` : hint}
        </Text>
      )}
      {sheet && (
        <WordSheet
          key={sheet.opening}
          visible={sheet.isOpen}
          wordId={sheet.wordId}
          known={!newWords.includes(sheet.wordId)}
          added={added.includes(sheet.wordId)}
          onAdd={() => add(sheet.wordId)}
          onClose={() => setSheet({ ...sheet, isOpen: false })}
        />
      )}
    </>
  );
}

const styles = StyleSheet.create({ player: { gap: 8 }, paragraphs: { gap: 12 } });
