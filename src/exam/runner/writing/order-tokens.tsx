/*
 * Lets the learner build a text by tapping pieces into order. The parent owns the text as `value`;
 * this component remembers only which places in `tokens` were tapped. On each render it works out
 * the chosen places from the two, shows them in the upper box and leaves the others in the pool
 * below. Every tap, undo or clear goes through `choose`, which stores the new places and reports
 * the text they spell.
 */
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { orderIn, sentenceOf } from '@/core/piece-order';
import { Pressable } from '@/platform/pressable';
import { Button, Text } from '@/ui';
import { radii, touch, usePalette } from '@/ui/theme';

type OrderTokensProps = {
  tokens: readonly string[];
  value: string;
  onChange: (text: string) => void;
  disabled?: boolean;
};

export function OrderTokens({ tokens, value, onChange, disabled = false }: OrderTokensProps) {
  const { t } = useTranslation();
  const { colors } = usePalette();
  // Other pieces may spell the same text ("a" and "b", or "ab"): those that were tapped stay the chosen ones.
  const [tapped, setTapped] = useState<readonly number[]>([]);
  // The taps count only while they still spell `value`. When the text comes from elsewhere, as on
  // a first render with an answer already given, `orderIn` finds places for it instead. With the
  // pieces "a", "b" and "ab", tapping the first two keeps places 0 and 1, though place 2 spells
  // the same.
  const picks = sentenceOf(tokens, tapped, '') === value ? tapped : orderIn(value, tokens, '');
  // Compares places, not texts, so of two equal pieces one stays in the pool when the other is
  // chosen.
  const pool = [...tokens.keys()].filter((place) => !picks.includes(place));
  const cannotUndo = disabled || picks.length === 0;

  // Takes the whole new order, not a change to it. From picks [2, 0], tapping piece 1 passes [2,
  // 0, 1], removing piece 2 passes [0], and undo passes [2]. Both calls are needed: without the
  // stored places, the next render would have to derive them from the text.
  const choose = (next: readonly number[]) => {
    setTapped(next);
    onChange(sentenceOf(tokens, next, ''));
  };

  return (
    <View style={styles.control}>
      <View
        role="group"
        accessibilityLabel={t('exam.writing.order.answerA11y')}
        style={[styles.row, styles.sentence, { borderColor: colors.lineStrong }]}
      >
        {picks.length === 0 && (
          <Text variant="small" tone="muted" style={styles.hint}>
            {t('exam.writing.order.empty')}
          </Text>
        )}
        {picks.map((place) => (
          <Piece
            key={place}
            text={tokens[place] ?? ''}
            label={t('exam.writing.order.remove', { token: tokens[place] ?? '' })}
            isChosen
            disabled={disabled}
            onPress={() => choose(picks.filter((other) => other !== place))}
          />
        ))}
      </View>
      <View style={styles.row}>
        {pool.map((place) => (
          <Piece
            key={place}
            text={tokens[place] ?? ''}
            label={`${place}:${tokens[place]}`}
            disabled={disabled}
            onPress={() => choose([...picks, place])}
          />
        ))}
      </View>
      <View style={styles.row}>
        <Button
          label={t('exam.writing.order.undo')}
          variant="secondary"
          size="xs"
          fullWidth={false}
          disabled={cannotUndo}
          onPress={() => choose(picks.slice(0, -1))}
        />
        <Button
          label={t('exam.writing.order.clear')}
          variant="text"
          size="xs"
          fullWidth={false}
          disabled={cannotUndo}
          onPress={() => choose([])}
        />
      </View>
    </View>
  );
}

type PieceProps = { text: string; label: string; isChosen?: boolean; disabled: boolean; onPress: () => void };

/**
 * Trims the text for display only; spaces that belong to a token still go into the sentence, which
 * is joined without a separator.
 */
function Piece({ text, label, isChosen = false, disabled, onPress }: PieceProps) {
  const { colors } = usePalette();
  const look = isChosen
    ? { borderColor: colors.primary, backgroundColor: colors.primarySoft }
    : { borderColor: colors.lineStrong, backgroundColor: colors.surface };
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={label}
      disabled={disabled}
      onPress={onPress}
      style={[styles.piece, look, disabled && styles.disabled]}
    >
      <Text variant="lead">{text.trim()}</Text>
    </Pressable>
  );
}

/**
 * The minimum sizes keep a one-letter piece large enough to tap, and `maxWidth` keeps a long one
 * within its row.
 */
const styles = StyleSheet.create({
  control: { gap: 12 },
  row: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: 8 },
  sentence: { minHeight: 64, alignContent: 'center', padding: 9, borderWidth: 1, borderRadius: radii.lg },
  hint: { flexShrink: 1 },
  piece: {
    minWidth: touch.min,
    maxWidth: '100%',
    minHeight: touch.min,
    alignItems: 'center',
    justifyContent: 'center',
    paddingHorizontal: 12,
    borderWidth: 1,
    borderRadius: radii.md,
  },
  disabled: { opacity: 0.5 },
});
