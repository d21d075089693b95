import { StyleSheet, View } from 'react-native';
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
    <View
      accessible
      role="group"
      accessibilityLabel={`${text}. ${romanization}`}
      testID="ruby-text"
      style={styles.cells}
    >
      {withPlaces(cells).map(({ char, note, start, end }) => (
        <Cell
          key={start}
          char={char}
          note={note}
          isActive={activePos !== null && start <= activePos && activePos < end}
        />
      ))}
    </View>
  );
}

function withPlaces(cells: RubyCell[]) {
  let end = 0;
  return cells.map((cell) => {
    const start = end;
    end += cell.char.length;
    return { ...cell, start, end };
  });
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
  cell: { alignItems: 'center', borderRadius: 6 },
  note: { minHeight: 19 },
});
