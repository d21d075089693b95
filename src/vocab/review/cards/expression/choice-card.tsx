/*
 * Asks a question about an expression with a few options to choose from, then shows which was
 * right. The exercise brings its kind, the options and the right one; the kind selects the prompt,
 * the form of the question and the wording of the verdict. A pick is the card's only state: the
 * result, the colours of the options and the filled gap are all worked out from it.
 */
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { getTarget } from '@/core/target';
import type { VocabWord } from '@/services/http/vocabulary/vocab.records';
import { Card, Text } from '@/ui';
import { Choice } from '../../../kit/choice';
import { wordMeaning } from '../../../kit/meanings';
import { quoted, Verdict } from '../../../kit/verdict';
import { CardPage, type WordCardProps } from '../../parts/card-page';
import type { ChoiceExercise } from '../../rules/exercises';

/** Choose the missing particle, the expression for a meaning, or how casual a sentence is. */
export function ChoiceCard({ word, exercise, onAnswer, ...frame }: WordCardProps & { exercise: ChoiceExercise }) {
  const { t } = useTranslation();
  const [pick, setPick] = useState<string | null>(null);
  // The options serve as list keys and are compared as text with the right one, so they have to
  // differ from each other.
  const { kind, options, right } = exercise;
  // Three values matter here: null means still open, while true and false both mean answered.
  // Tests below therefore compare with null, as a plain truth test would take a wrong answer for
  // an open card.
  const ok = pick === null ? null : pick === right;

  function choose(option: string) {
    // The first pick is kept, even if a second press arrives before the options are drawn as
    // disabled.
    setPick((first) => first ?? option);
    onAnswer(option === right ? 'good' : 'again');
  }
  // Once a pick is made, the right option turns good even if another was picked. With options A, B
  // and C, B being right and A picked, B is good, A is bad and C stays none. Before the pick, none
  // of them matches null, so all are none.
  function stateOf(option: string) {
    if (pick !== null && option === right) return 'good';
    return option === pick ? 'bad' : 'none';
  }

  return (
    <CardPage {...frame} prompt={t(`review.expr.${kind}.prompt`)} isAnswered={ok !== null}>
      <Card style={styles.lines}>
        <Question word={word} exercise={exercise} ok={ok} />
      </Card>
      <View style={styles.lines}>
        {options.map((option) => (
          <Choice
            key={option}
            label={option}
            language={kind === 'register' ? undefined : getTarget()}
            state={stateOf(option)}
            hasIcon
            disabled={ok !== null}
            onPress={() => choose(option)}
          />
        ))}
      </View>
      {ok !== null && kind === 'register' && (
        <Verdict
          ok={ok}
          title={t(ok ? 'review.expr.register.right' : 'review.expr.register.wrong', { register: right })}
          notes={[word.exprText?.registerHint]}
        />
      )}
      {ok !== null && kind !== 'register' && (
        <Verdict
          ok={ok}
          title={t(ok ? 'review.expr.right' : 'review.expr.wrong', { text: word.text })}
          notes={kind === 'choose' ? [quoted(word.examples[0])] : []}
        />
      )}
    </CardPage>
  );
}

/**
 * Choosing by meaning shows the meaning alone, since the expression is the answer. The register
 * question shows the first example, or the expression itself if there is none. What remains is the
 * sentence with a gap, which is filled after the answer with the right piece, not with the picked
 * one; the tone tells whether the pick was right.
 */
function Question({ word, exercise, ok }: { word: VocabWord; exercise: ChoiceExercise; ok: boolean | null }) {
  const { t } = useTranslation();
  if (exercise.kind === 'choose') return <Text variant="lead">{wordMeaning(t, word)}</Text>;
  if (exercise.kind === 'register') {
    return (
      <Text variant="lead" language={getTarget()}>
        {quoted(word.examples[0] ?? word.text)}
      </Text>
    );
  }
  const answeredTone = ok ? 'ok' : 'danger';
  return (
    <>
      <Text variant="lead" language={getTarget()}>
        {exercise.before}
        <Text variant="lead" tone={ok === null ? 'muted' : answeredTone}>
          {ok === null ? '____' : exercise.gap}
        </Text>
        {exercise.after}
      </Text>
      <Text variant="small" tone="soft">
        {wordMeaning(t, word)}
      </Text>
    </>
  );
}

const styles = StyleSheet.create({ lines: { gap: 8 } });
