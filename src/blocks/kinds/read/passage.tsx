/*
 * Draws a reading text in the look of its format. FAMILIES maps eight formats to four looks, and
 * the family then picks the styles for the box, the heading and each row. Passage draws the frame
 * and the heading, and Row draws one paragraph with its label, if it has one.
 */
import { StyleSheet, View } from 'react-native';
import { useTarget } from '@/core/target';
import type { Paragraph } from '@/services/http/path/path-shared.records';
import { Text } from '@/ui';
import { radii, usePalette } from '@/ui/theme';

/**
 * Both the ReadFormat type and the check in ReadBlock come from this list. A format added here
 * must also get a family below, or the Record type doesn't compile.
 */
export const READ_FORMATS = ['article', 'message', 'sign', 'menu', 'form', 'notice', 'email', 'schedule'] as const;
type ReadFormat = (typeof READ_FORMATS)[number];

type Family = 'message' | 'framed' | 'list' | 'plain';
const FAMILIES: Record<ReadFormat, Family> = {
  article: 'plain',
  email: 'plain',
  message: 'message',
  sign: 'framed',
  notice: 'framed',
  menu: 'list',
  form: 'list',
  schedule: 'list',
};

type PassageProps = { format: ReadFormat; heading: string | null; paragraphs: readonly Paragraph[]; label: string };

/** A text drawn as what it is, so that the learner knows a sign from a message at a glance. */
export function Passage({ format, heading, paragraphs, label }: PassageProps) {
  const { colors, skills } = usePalette();
  const [target] = useTarget();
  const family = FAMILIES[format];
  // These colours come from the palette at render time, so they can't sit in the static styles.
  // They stand last in the style list and would win over a colour set there.
  const paint = {
    backgroundColor: family === 'message' ? skills.reading.bg : colors.surface,
    borderColor: family === 'framed' ? skills.reading.fg : colors.line,
  };
  return (
    <View style={styles.passage}>
      <Text variant="overline" style={{ color: skills.reading.fg }}>
        {label}
      </Text>
      <View style={[styles.box, boxes[family], paint]}>
        {heading ? (
          <Text accessibilityRole="header" variant="h3" language={target} style={headings[family]}>
            {heading}
          </Text>
        ) : null}
        {paragraphs.map((paragraph, index) => (
          // biome-ignore lint/suspicious/noArrayIndexKey: a text's paragraphs never change places.
          <Row key={index} {...paragraph} family={family} isFirst={index === 0} />
        ))}
      </View>
    </View>
  );
}

function Row({ label, text, family, isFirst }: Paragraph & { family: Family; isFirst: boolean }) {
  const { colors, skills } = usePalette();
  const [target] = useTarget();
  const isList = family === 'list';
  // A line above each list row but the first, so that lines fall only between rows. Outside lists
  // this is false, which React Native skips.
  const rule = isList && !isFirst && { borderTopWidth: 1, borderTopColor: colors.lineSoft };
  return (
    <View style={[styles.row, isList && styles.listRow, rule]}>
      {label ? (
        <Text
          variant="bodyS"
          weight="bold"
          language={target}
          style={isList ? styles.listLabel : [styles.label, { color: skills.reading.fg }]}
        >
          {label}
        </Text>
      ) : null}
      <Text
        variant={family === 'framed' ? 'body' : 'bodyS'}
        weight={family === 'framed' ? 'bold' : 'regular'}
        language={target}
        style={texts[family]}
      >
        {text}
      </Text>
    </View>
  );
}

const styles = StyleSheet.create({
  passage: { gap: 8 },
  box: { maxWidth: '100%', padding: 14, gap: 10, borderWidth: 1, borderRadius: radii.lg },
  row: { flexDirection: 'row', alignItems: 'baseline', maxWidth: '100%', columnGap: 10 },
  listRow: { flexWrap: 'wrap', paddingVertical: 8 },
  label: { flexShrink: 0, maxWidth: '45%' },
  listLabel: { flexShrink: 0, maxWidth: '100%' },
});
/**
 * Laid over `box`, so the later value wins: a framed text gets a padding of 18 instead of 14 and a
 * border of 3 instead of 1. A list has no gap because its rows bring their own padding, and the
 * line between them would otherwise sit off centre.
 */
const boxes = StyleSheet.create({
  message: { alignSelf: 'flex-start', borderRadius: radii.xl, borderTopStartRadius: radii.sm },
  framed: { alignItems: 'center', padding: 18, borderWidth: 3 },
  list: { gap: 0 },
  plain: {},
});
const headings = StyleSheet.create({
  message: {},
  framed: { textAlign: 'center' },
  list: { marginBottom: 8 },
  plain: {},
});
/**
 * In a list the row may wrap, and the text asks for at least 120. In a row 300 wide, a label of
 * 200 and the gap of 10 leave 90, so the text moves below its label and grows to the full width.
 */
const texts = StyleSheet.create({
  message: { flexShrink: 1 },
  framed: { flexShrink: 1, textAlign: 'center' },
  list: { flexGrow: 1, flexBasis: 120 },
  plain: { flex: 1 },
});
