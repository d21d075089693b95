import { StyleSheet, View } from 'react-native';
import { readAsOne } from '@/platform/accessibility/read-as-one';
import { alignRuby, type RubyCell } from './align-ruby';
import { HighlightedText } from './highlighted-text';
import { Text } from './text';
import { usePalette } from './theme';

type RubyTextProps = {
  text: string;
  romanization?: string | null;
  /** Where the voice is, as an offset into the text. */
  activePos?: number | null;
};

/** A sentence with its reading: over each Han character, else in a line below. */
export function RubyText({ text, romanization, activePos = null }: RubyTextProps) {
  if (!romanization) return <HighlightedText text={text} activePos={activePos} />;
  const cells = alignRuby(text, romanization);
  if (!cells) {
    return (
      <View style={styles.column}>
        <HighlightedText text={text} activePos={activePos} />
        <Text variant="bodyS" tone="muted">
          {romanization}
        </Text>
      </View>
    );
  }
  return (
    <View {...readAsOne(`${text}. ${romanization}`)} testID="ruby-text" style={styles.cells}>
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

type PlacedCell = RubyCell & { start: number; end: number };

/** The cells with their places in the text. Punctuation stays with what it follows: no line begins with a full stop. */
function unbrokenRuns(cells: RubyCell[]): PlacedCell[][] {
  const runs: PlacedCell[][] = [];
  let end = 0;
  for (const cell of cells) {
    const placed = { ...cell, start: end, end: end + cell.char.length };
    end = placed.end;
    const run = runs.at(-1);
    if (run && cell.note === null && cell.char.trim()) run.push(placed);
    else runs.push([placed]);
  }
  return runs;
}

function Cell({ char, note, isActive }: RubyCell & { isActive: boolean }) {
  const { colors } = usePalette();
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
