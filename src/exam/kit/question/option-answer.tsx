/*
 * Draws the options of an exam question and turns a press into the next answer text. The answer is
 * held by the caller: `value` comes in as one string, is read into chosen ids, and a press sends a
 * whole new string through `onChange`, so a tap shows only once that string comes back as `value`.
 * The question's `ui` decides between radios and checkboxes, its pictures between a grid and rows,
 * and both looks share their props and accessibility roles.
 */
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { Pressable } from '@/platform/pressable';
import type { ExamQuestion } from '@/services/http/exam/exam-questions.records';
import { Text } from '@/ui';
import { choiceFrame } from '@/ui/forms/choice-frame';
import { radii, touch, usePalette } from '@/ui/theme';
import { ExamImage } from '../exam-image';
import type { AnswerProps } from './answer.types';
import { idsOfAnswer, toggleId } from './multi-answer';

/** Options as pictures where each has one, else as rows of text; one of them to choose, or several. */
export function OptionAnswer({ question, label, value, onChange }: AnswerProps & { question: ExamQuestion }) {
  const { t } = useTranslation();
  const isMulti = question.ui === 'multi';
  // A single choice is stored as the bare option id, several as one text that `idsOfAnswer`
  // splits, so both become a list for `includes`. With nothing answered the single list is `['']`,
  // which matches no option whose id has any text.
  const chosenIds = isMulti ? idsOfAnswer(value) : [value];
  // `every` is true for an empty list, but `QuestionBlock` draws this only for a question with at
  // least one option.
  const hasPictures = question.options.every(({ image }) => image);
  const Option = hasPictures ? PictureOption : TextOption;

  return (
    <View accessibilityRole={isMulti ? 'list' : 'radiogroup'} accessibilityLabel={label} style={styles.rows}>
      {isMulti && (
        <Text variant="caption" tone="soft">
          {t('exam.question.multiHint')}
        </Text>
      )}
      <View style={hasPictures ? styles.grid : styles.rows}>
        {question.options.map((option) => (
          <Option
            key={option.id}
            option={option}
            isMulti={isMulti}
            isChosen={chosenIds.includes(option.id)}
            onPress={() => onChange(isMulti ? toggleId(chosenIds, option.id) : option.id)}
          />
        ))}
      </View>
    </View>
  );
}

type OptionProps = {
  option: ExamQuestion['options'][number];
  isMulti: boolean;
  isChosen: boolean;
  onPress: () => void;
};

const roleOf = (isMulti: boolean, isChosen: boolean) =>
  isMulti
    ? ({ accessibilityRole: 'checkbox', accessibilityState: { checked: isChosen } } as const)
    : ({ accessibilityRole: 'radio', accessibilityState: { selected: isChosen } } as const);

function TextOption({ option, isMulti, isChosen, onPress }: OptionProps) {
  const { colors } = usePalette();
  // `||` passes over empty strings too: a `text` of '' without an alt text gives the id, so the
  // row still has something to show and to read out.
  const text = option.text || option.imageAlt || option.id;
  return (
    <Pressable
      {...roleOf(isMulti, isChosen)}
      accessibilityLabel={text}
      onPress={onPress}
      style={[styles.row, choiceFrame(isChosen, colors, 1), isChosen && styles.chosenRow]}
    >
      <Text variant="bodyS" weight={isChosen ? 'semibold' : 'regular'}>
        {text}
      </Text>
    </Pressable>
  );
}

/**
 * The spoken name prefers the alt text, while the caption shows `text` alone and is dropped when
 * that is empty. The default for `image` serves the type, as this look is chosen only when the
 * options have pictures.
 */
function PictureOption({ option: { id, text, image = '', imageAlt }, isMulti, isChosen, onPress }: OptionProps) {
  const { colors } = usePalette();
  return (
    <Pressable
      {...roleOf(isMulti, isChosen)}
      accessibilityLabel={imageAlt || text || id}
      onPress={onPress}
      style={[styles.picture, choiceFrame(isChosen, colors, 1), isChosen && styles.chosenPicture]}
    >
      <ExamImage image={image} alt={imageAlt} fit="cover" />
      {text ? (
        <Text variant="caption" weight={isChosen ? 'bold' : 'semibold'} style={styles.caption}>
          {text}
        </Text>
      ) : null}
    </Pressable>
  );
}

// A chosen option gives its wider border the room of its padding, so that nothing moves under the finger.
const styles = StyleSheet.create({
  rows: { gap: 8 },
  row: {
    minHeight: touch.min,
    justifyContent: 'center',
    paddingHorizontal: 14,
    paddingVertical: 10,
    borderRadius: radii.md,
  },
  chosenRow: { paddingHorizontal: 13, paddingVertical: 9 },
  grid: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'space-between', rowGap: 10 },
  picture: { width: '48%', gap: 4, padding: 6, borderRadius: radii['2xl'] },
  chosenPicture: { borderWidth: 3, padding: 4 },
  caption: { textAlign: 'center' },
});
