/*
 * Offers the letters of a figure as buttons of which one can be chosen, presented to screen
 * readers as a radio group. It holds no state: the selected letter is the one that equals `value`,
 * and a press hands its id to `onChange`. Pressing the selected letter sends the same id again, so
 * a choice can be changed here but not cleared.
 */
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { Pressable } from '@/platform/pressable';
import { Text } from '@/ui';
import { choiceFrame } from '@/ui/forms/choice-frame';
import { radii, usePalette } from '@/ui/theme';
import type { AnswerProps } from './answer.types';

export function LetterAnswer({
  letters,
  label,
  value,
  onChange,
}: AnswerProps & { letters: readonly { id: string }[] }) {
  const { t } = useTranslation();
  const { colors } = usePalette();
  return (
    <View accessibilityRole="radiogroup" accessibilityLabel={label} style={styles.letters}>
      {letters.map(({ id }) => {
        // The match is exact, so a stored answer in another case or with spaces around it selects
        // no letter.
        const selected = id === value;
        return (
          <Pressable
            key={id}
            accessibilityRole="radio"
            accessibilityLabel={t('exam.figure.letterA11y', { id })}
            accessibilityState={{ selected }}
            onPress={() => onChange(id)}
            style={[styles.letter, choiceFrame(selected, colors, 1), selected && { backgroundColor: colors.primary }]}
          >
            <Text weight="bold" tone={selected ? 'onPrimary' : 'ink'}>
              {id}
            </Text>
          </Pressable>
        );
      })}
    </View>
  );
}

const styles = StyleSheet.create({
  letters: { flexDirection: 'row', flexWrap: 'wrap', gap: 8 },
  letter: {
    minWidth: 48,
    minHeight: 48,
    paddingHorizontal: 8,
    borderRadius: radii.md,
    alignItems: 'center',
    justifyContent: 'center',
  },
});
