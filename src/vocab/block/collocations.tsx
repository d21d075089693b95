/*
 * Draws word partners either as a plain list of phrases or as an exercise in which a word is
 * chosen to fill a blank. The exercise keeps no state of its own: the choice comes in as chosen
 * and goes out through onChoose, so the caller decides what is stored. What follows an answer is
 * the caller's too, passed in as onward.
 */
import type { ReactNode } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { NextView } from '@/block-kit';
import { useTarget } from '@/core/target';
import { Button, Card, PageTitle, Text } from '@/ui';
import type { TextVariant } from '@/ui/text';
import { answerOf, type Collocation } from './collocation-rules';
import { StepLine, Verdict } from './lines';

export function Collocations({ items }: { items: readonly Collocation[] }) {
  const { t } = useTranslation();
  // Without phrases there is no card, so the heading never stands over an empty list. The text is
  // the key of a phrase, which takes the texts to be distinct.
  if (items.length === 0) return null;
  return (
    <Card style={styles.list}>
      <Text variant="overline" tone="muted">
        {t('blocks.vocab.collocations')}
      </Text>
      {items.map(({ text, gloss }) => (
        <Phrase key={text} text={text} gloss={gloss} />
      ))}
    </Card>
  );
}

export function CollocationIntro({ items, onward }: { items: readonly Collocation[]; onward: ReactNode }) {
  const { t } = useTranslation();
  return (
    <>
      <PageTitle variant="h3" title={t('blocks.vocab.collocTitle')} sub={t('blocks.vocab.collocIntro')} />
      <Collocations items={items} />
      {onward}
    </>
  );
}

type ExerciseProps = {
  exercise: Collocation;
  place: { n: number; count: number };
  chosen: string | undefined;
  onChoose: (choice: string) => void;
  onward: ReactNode;
};

export function CollocationExercise({ exercise, place, chosen, onChoose, onward }: ExerciseProps) {
  const { t } = useTranslation();
  const { text, blank, gloss, choices } = exercise;
  // For "make tea" with the blank "___ tea", the choice "make" restores the phrase and is the
  // answer. Where this is null, a tap is acknowledged as saved and shown with the right tone, as
  // there is nothing to judge it by.
  const answer = answerOf(exercise);
  const isAnswered = chosen !== undefined;

  function verdict() {
    if (answer === null) return t('blocks.vocab.collocSaved');
    return chosen === answer ? t('blocks.correct') : t('blocks.vocab.collocWrong', { answer });
  }
  // The blank is filled in only once there is both a choice and a known answer. Choices go through
  // a Set because each is also the key of its button. They are disabled after the first tap, so a
  // choice can't be changed here.
  return (
    <>
      <StepLine text={t('blocks.vocab.collocOf', place)} />
      <PageTitle variant="h3" title={t('blocks.vocab.collocPickTitle')} />
      <Card>
        <Phrase variant="h3" text={isAnswered && answer !== null ? text : (blank ?? text)} gloss={gloss} />
      </Card>
      {[...new Set(choices)].map((choice) => (
        <Button
          key={choice}
          variant={choice === chosen ? 'primary' : 'secondary'}
          size="sm"
          label={choice}
          disabled={isAnswered}
          onPress={() => onChoose(choice)}
        />
      ))}
      {isAnswered && (
        <NextView style={styles.list}>
          <Verdict isRight={answer === null || chosen === answer} text={verdict()} />
          {onward}
        </NextView>
      )}
    </>
  );
}

function Phrase({ text, gloss, variant }: { text: string; gloss: string | null; variant?: TextVariant }) {
  const [target] = useTarget();
  return (
    <View>
      <Text variant={variant} weight="bold" language={target}>
        {text}
      </Text>
      {gloss ? (
        <Text variant="small" tone="muted">
          {gloss}
        </Text>
      ) : null}
    </View>
  );
}

const styles = StyleSheet.create({ list: { gap: 12 } });
