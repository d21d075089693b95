/*
 * Draws the row of candidates that a typed code leads to, and tells the caller which one was
 * pressed by its place in the list. With no candidates it shows a note instead. It keeps no state:
 * what is offered, and what follows a pick, is up to the caller.
 */
import { useTranslation } from 'react-i18next';
import { ScrollView, StyleSheet, View } from 'react-native';
import { getTarget } from '@/core/target';
import { Text } from '@/ui';
import { radii, touch, usePalette } from '@/ui/theme';
import { useNumeral } from '../use-numeral';
import { KeyButton } from './key-button';

/**
 * The texts serve as React keys, so none may come twice; `lookupCandidates` sees to that. `onPick`
 * counts from 0 while the spoken label counts from 1: the first candidate is announced as 1 and
 * picked as 0. Without `onPick` a press does nothing.
 */
type CandidateBarProps = { candidates: readonly string[]; composing: string; onPick?: (index: number) => void };

export function CandidateBar({ candidates, composing, onPick }: CandidateBarProps) {
  const { t } = useTranslation();
  const { colors } = usePalette();
  const numeral = useNumeral();
  // Chooses between two notes by `composing`: a code that leads nowhere, or nothing typed yet.
  const isEmpty = candidates.length === 0;
  return (
    <ScrollView
      // Other candidates start at the left again, with the likeliest.
      key={candidates[0]}
      horizontal
      role="group"
      accessibilityLabel={t('typing.kb.candidates')}
      showsHorizontalScrollIndicator={false}
      keyboardShouldPersistTaps="handled"
      style={[styles.bar, { backgroundColor: colors.surface, borderColor: colors.line }]}
      contentContainerStyle={[styles.strip, isEmpty && styles.fitted]}
    >
      {isEmpty && (
        <Text variant="caption" tone="muted" style={styles.note}>
          {t(composing ? 'typing.kb.noCandidates' : 'typing.kb.typeToSee')}
        </Text>
      )}
      {candidates.map((text, index) => (
        <KeyButton
          key={text}
          label={t('typing.kb.pick', { text, n: numeral(index + 1) })}
          onPress={() => onPick?.(index)}
          isFleeting
        >
          {(isDown) => (
            <View style={[styles.candidate, isDown && { backgroundColor: colors.primarySoft }]}>
              <Text variant="h2" weight="regular" language={getTarget()}>
                {text}
              </Text>
            </View>
          )}
        </KeyButton>
      ))}
    </ScrollView>
  );
}

/**
 * `strip` has its least height with or without candidates, so the bar does not collapse when they
 * run out. `fitted` gives the note the full width to fill.
 */
const styles = StyleSheet.create({
  bar: { flexGrow: 0, borderWidth: 1, borderRadius: radii.md },
  strip: { minHeight: touch.min + 6, alignItems: 'center', paddingHorizontal: 3 },
  fitted: { width: '100%' },
  note: { flex: 1, paddingHorizontal: 8 },
  candidate: {
    minWidth: touch.min,
    minHeight: touch.min,
    paddingHorizontal: 8,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: radii.sm,
  },
});
