/*
 * Shows a sentence with its reading and highlights the place that the voice has reached. There are
 * three outcomes: no reading gives plain highlighted text, a reading that `alignRuby` can pair is
 * set over the characters, and any other goes on a line below. Paired text is cut into cells that
 * wrap in runs, so it is given to a screen reader as one phrase on the outer view.
 */
import { StyleSheet, View } from 'react-native';
import { getTarget } from '@/core/target';
import { readAsOne } from '@/platform/accessibility/read-as-one';
import { spokenIn } from '@/platform/accessibility/spoken-language';
import { alignRuby, type RubyCell } from './align-ruby';
import { HighlightedText } from './highlighted-text';
import { unbrokenRuns } from './inside/unbroken-runs';
import { Text } from './text';
import { usePalette } from './theme';

type RubyTextProps = {
  text: string;
  romanization?: string | null;
  /** Where the voice is, as an offset into the text. */
  activePos?: number | null;
  /** Unless told, the one that the learner studies. */
  language?: string;
};

/** A sentence with its reading: over each Han character, else in a line below. */
export function RubyText({ text, romanization, activePos = null, language = getTarget() }: RubyTextProps) {
  // An empty reading is treated like a missing one, so no blank line is left under the sentence.
  if (!romanization) return <HighlightedText text={text} activePos={activePos} language={language} />;
  const cells = alignRuby(text, romanization);
  if (!cells) {
    return (
      <View style={styles.column}>
        <HighlightedText text={text} activePos={activePos} language={language} />
        <Text variant="bodyS" tone="muted">
          {romanization}
        </Text>
      </View>
    );
  }
  // A cell is lit from its start up to, but not including, its end. One that spans 0 to 2 is lit
  // at 0 and 1, and at 2 the next takes over, so neighbours are never lit together. Starts also
  // serve as keys, being distinct within a sentence.
  return (
    <View {...readAsOne(`${text}. ${romanization}`)} {...spokenIn(language)} testID="ruby-text" style={styles.cells}>
      {unbrokenRuns(cells).map((run) => (
        <View key={run[0]?.start} style={styles.run}>
          {run.map(({ char, note, start, end }) => (
            <Cell
              key={start}
              char={char}
              note={note}
              isActive={activePos !== null && start <= activePos && activePos < end}
            />
          ))}
        </View>
      ))}
    </View>
  );
}

/**
 * Draws a reading above its character. The cell is hidden from screen readers because the outer
 * view already speaks the whole sentence.
 */
function Cell({ char, note, isActive }: RubyCell & { isActive: boolean }) {
  const { colors } = usePalette();
  // A cell without a note keeps a minimum width of 6, and a space stands in for the note, so that
  // the row above the characters keeps its height.
  const look = { minWidth: note === null ? 6 : 0, backgroundColor: isActive ? colors.primarySoft : 'transparent' };
  return (
    <View aria-hidden style={[styles.cell, look]}>
      <Text variant="caption" tone="muted" style={styles.note}>
        {note ?? ' '}
      </Text>
      <Text variant="sentence">{char}</Text>
    </View>
  );
}

const styles = StyleSheet.create({
  column: { gap: 4 },
  cells: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'flex-end', columnGap: 2 },
  run: { flexDirection: 'row', alignItems: 'flex-end', columnGap: 2 },
  cell: { alignItems: 'center', borderRadius: 6 },
  // The inset keeps syllables apart that are wider than their characters.
  note: { minHeight: 19, paddingHorizontal: 1 },
});
