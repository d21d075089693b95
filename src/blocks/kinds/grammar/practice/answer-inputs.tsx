/*
 * Draws the input for one exercise: a list of options, chips to put in order, or a text field. All
 * three speak the same language to their parent, a plain string for the answer and a callback for
 * each change, so the parent can check and store it without knowing the kind. Only the chips keep
 * state of their own, since a sentence alone doesn't tell which of two equal words was tapped.
 * When locked, an input still shows its answer but takes no change.
 */
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { orderIn, sentenceOf } from '@/core/piece-order';
import { getTarget } from '@/core/target';
import { Pressable } from '@/platform/pressable';
import { type GrammarExercise, piecesOf } from '@/services/http/path/path-shared.records';
import { Card, Text, TextField } from '@/ui';
import { choiceFrame } from '@/ui/forms/choice-frame';
import { typeScale } from '@/ui/text';
import { radii, touch, usePalette } from '@/ui/theme';

type AnswerInputProps = {
  exercise: GrammarExercise;
  answer: string;
  onChange: (answer: string) => void;
  locked: boolean;
};

/**
 * Keyed by the kind of the exercise. A new kind needs an input here that works with the same
 * props.
 */
const INPUTS = { choose: Choose, reorder: Reorder, transform: Transform };

export function AnswerInput(props: AnswerInputProps) {
  const { kind, prompt, options } = props.exercise;
  const Input = INPUTS[kind];
  // A reorder exercise without options shows its chips alone, with no prompt above them. With
  // options, the prompt stays.
  const isCutUp = kind === 'reorder' && options.length === 0;
  return (
    <>
      {!isCutUp && (
        <Text variant="lead" language={getTarget()}>
          {prompt}
        </Text>
      )}
      <Input {...props} />
    </>
  );
}

function Choose({ exercise, answer, onChange, locked }: AnswerInputProps) {
  const { colors } = usePalette();
  return (
    <View accessibilityRole="radiogroup" style={styles.options}>
      {[...new Set(exercise.options)].map((option) => {
        // An option is recognised by its text, which is also its key. Two equal options would both
        // look selected and share a key, so the Set above keeps one of each.
        const selected = option === answer;
        return (
          <Pressable
            key={option}
            accessibilityRole="radio"
            accessibilityLabel={option}
            accessibilityState={{ selected, checked: selected, disabled: locked }}
            disabled={locked}
            onPress={() => onChange(option)}
            // The thicker border takes its room from the inside, so that a tap moves nothing.
            style={[styles.option, choiceFrame(selected, colors, 1), { padding: selected ? 13 : 14 }]}
          >
            <Text weight={selected ? 'bold' : 'regular'} language={getTarget()} style={styles.label}>
              {option}
            </Text>
          </Pressable>
        );
      })}
    </View>
  );
}

/**
 * Keeps the places of the tapped chips in the order of tapping, not their words. With the same
 * word on two chips, each can still be chosen and taken back by itself.
 */
function Reorder({ exercise, answer, onChange, locked }: AnswerInputProps) {
  const { t } = useTranslation();
  const { colors } = usePalette();
  const tokens = piecesOf(exercise);
  // Rebuilt from the answer once, on mount, so that a restored answer shows its chips as chosen.
  // From then on the order leads and the answer follows. An answer that changes from outside
  // wouldn't move the chips, so another exercise needs a fresh mount, which Practice gives through
  // its key.
  const [order, setOrder] = useState(() => orderIn(answer, tokens));

  const toggle = (place: number) => {
    // A tap adds a chip at the end or takes it out, and the others close up: from [2, 0] a tap on
    // 1 gives [2, 0, 1], and a tap on 2 then gives [0, 1].
    const next = order.includes(place) ? order.filter((chosen) => chosen !== place) : [...order, place];
    setOrder(next);
    // The parent gets the finished sentence, never the places. It comes from next, because order
    // still holds the old value in this render.
    onChange(sentenceOf(tokens, next));
  };

  return (
    <>
      <Card aria-live="polite" style={styles.built}>
        {answer === '' ? (
          <Text tone="faint">{t('grammar.reorderHint')}</Text>
        ) : (
          <Text variant="lead" language={getTarget()}>
            {answer}
          </Text>
        )}
      </Card>
      <View style={styles.chips}>
        {tokens.map((token, place) => (
          <Pressable
            // biome-ignore lint/suspicious/noArrayIndexKey: the same word may come twice.
            key={place}
            accessibilityRole="button"
            accessibilityLabel={token}
            accessibilityState={{ selected: order.includes(place), disabled: locked }}
            disabled={locked}
            onPress={() => toggle(place)}
            style={[
              styles.chip,
              { backgroundColor: colors.surface, borderColor: colors.lineStrong },
              order.includes(place) && { backgroundColor: colors.chip, borderColor: colors.chip },
            ]}
          >
            <Text
              weight="semibold"
              tone={order.includes(place) ? 'muted' : 'ink'}
              language={getTarget()}
              style={styles.label}
            >
              {token}
            </Text>
          </Pressable>
        ))}
      </View>
    </>
  );
}

/**
 * Hands on the text exactly as typed, spaces included. Whether it is enough to be checked is
 * decided by Exercise, which ignores blanks.
 */
function Transform({ answer, onChange, locked }: AnswerInputProps) {
  const { t } = useTranslation();
  const { colors } = usePalette();
  return (
    <TextField
      value={answer}
      onChangeText={onChange}
      editable={!locked}
      accessibilityLabel={t('grammar.transformLabel')}
      placeholder={t('grammar.transformPlaceholder')}
      placeholderTextColor={colors.muted}
      autoCapitalize="sentences"
      style={styles.field}
    />
  );
}

const styles = StyleSheet.create({
  options: { gap: 8 },
  option: { minHeight: touch.min, borderRadius: radii.lg },
  label: { userSelect: 'none' },
  // Room for two lines, so that the chips stay where they are while the sentence grows.
  built: { minHeight: 84, justifyContent: 'center' },
  chips: { flexDirection: 'row', flexWrap: 'wrap', gap: 8 },
  chip: {
    minWidth: touch.min,
    maxWidth: '100%',
    minHeight: touch.min,
    alignItems: 'center',
    justifyContent: 'center',
    paddingHorizontal: 16,
    borderWidth: 1,
    borderRadius: radii.pill,
  },
  field: { minHeight: touch.min + 8, paddingHorizontal: 14, fontSize: typeScale.body.fontSize },
});
