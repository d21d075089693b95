/*
 * Compares a first try with its rewrite, as a pair of score boxes and as a card with one row per
 * criterion. Texts arrive already formatted and are shown as they are; only the arrow works with a
 * number. The two exported components share styles but no state, and can be used apart from each
 * other.
 */
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import Svg, { Path } from 'react-native-svg';
import { readAsOne } from '@/platform/accessibility/read-as-one';
import { Card } from '../card';
import { Text } from '../text';
import { usePalette } from '../theme';

/**
 * The value is finished text, because the box also puts it unchanged into its spoken "label:
 * value".
 */
type ScoreEntry = { label: string; value: string };

/** The values are written already; `delta` is the change from the first to the second, in any unit. */
export type CriteriaRow = { id: string; label: string; first: string; second: string | null; delta: number | null };

/** The scores of a first try and of its rewrite. */
export function ScorePair({ first, second }: { first: ScoreEntry; second?: ScoreEntry }) {
  // Without a second entry the first box takes the whole width, since both boxes grow equally
  // within the row.
  return (
    <View style={styles.pair}>
      <ScoreBox {...first} />
      {second && <ScoreBox {...second} isNewer />}
    </View>
  );
}

/**
 * The newer score stands out by an ok-coloured border and figure; the older one keeps the card's
 * own border.
 */
function ScoreBox({ label, value, isNewer = false }: ScoreEntry & { isNewer?: boolean }) {
  const { colors } = usePalette();
  return (
    <Card
      {...readAsOne(`${label}: ${value}`)}
      padding={12}
      radius="lg"
      style={[styles.grow, isNewer && { borderWidth: 2, borderColor: colors.ok }]}
    >
      <Text variant="caption" tone="muted">
        {label}
      </Text>
      <Text variant="h2" tone={isNewer ? 'ok' : 'ink'} style={styles.figures}>
        {value}
      </Text>
    </Card>
  );
}

/**
 * A null second value means there is no rewrite to compare, so the row shows and speaks the first
 * value alone. Two equal texts are drawn once, yet the spoken sentence still names both. The arrow
 * depends on delta and the figures on the texts, so a caller has to keep them in step. The ids
 * serve as keys and must differ within the list.
 */
export function CriteriaCompare({ rows, title }: { rows: readonly CriteriaRow[]; title: string }) {
  const { t } = useTranslation();
  const { colors } = usePalette();
  return (
    <Card role="group" accessibilityLabel={title} padding={0} radius="lg">
      {rows.map(({ id, label, first, second, delta }, index) => (
        <View
          key={id}
          {...readAsOne(
            second === null
              ? t('blockWrite.compare.rowOne', { label, value: first })
              : t('blockWrite.compare.rowTwo', { label, before: first, after: second }),
          )}
          style={[styles.row, index > 0 && { borderTopWidth: 1, borderTopColor: colors.line }]}
        >
          <Text variant="bodyS" style={styles.grow}>
            {label}
          </Text>
          {delta !== null && <Arrow delta={delta} />}
          <Text variant="bodyS" weight="bold" style={styles.figures}>
            {second === null || second === first
              ? first
              : t('blockWrite.compare.change', { before: first, after: second })}
          </Text>
        </View>
      ))}
    </Card>
  );
}

function Arrow({ delta }: { delta: number }) {
  const { colors } = usePalette();
  // Subtracting fractions leaves tiny remainders: 0.3 - (0.1 + 0.2) is about -5.6e-17, which would
  // otherwise draw a falling arrow for an unchanged score.
  if (Math.abs(delta) < 1e-9) return null;
  return (
    <Svg width={12} height={12} viewBox="0 0 12 12" aria-hidden>
      <Path d={delta > 0 ? 'M6 2l5 8H1z' : 'M6 10l5-8H1z'} fill={delta > 0 ? colors.ok : colors.danger} />
    </Svg>
  );
}

const styles = StyleSheet.create({
  pair: { flexDirection: 'row', gap: 12 },
  grow: { flex: 1 },
  figures: { fontVariant: ['tabular-nums'] },
  row: { flexDirection: 'row', alignItems: 'center', gap: 8, paddingHorizontal: 14, paddingVertical: 12 },
});
