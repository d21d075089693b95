/*
 * Shows a stiff sentence and has the learner say it again with the given expression. The recording
 * is scored by the speaking hook, and the rating takes both that score and whether the expression
 * was heard. Giving up shows the answer and reports the word as failed. Either way the card counts
 * as answered, which pauses the speaking and brings up the verdict with an example.
 */
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet } from 'react-native';
import { getTarget } from '@/core/target';
import { Button, Card, InView, Pill, Text } from '@/ui';
import { wordMeaning } from '../../../kit/meanings';
import { SayFooter } from '../../../kit/say-footer';
import { SayResultView } from '../../../kit/say-result-view';
import { type SpokenAnswer, useScoredSay } from '../../../kit/use-scored-say';
import { quoted, Verdict } from '../../../kit/verdict';
import { CardPage, type WordCardProps } from '../../parts/card-page';
import { sayRating } from '../../rules/schedule';
import { usedExpr } from '../../rules/sentences';

/** Say a stiff sentence again, with the expression. */
export function NaturalCard({ word, onAnswer, ...frame }: WordCardProps) {
  const { t } = useTranslation();
  const [graded, setGraded] = useState<SpokenAnswer | null>(null);
  const [isShown, setShown] = useState(false);
  // Showing the answer outranks a graded attempt. Should a result still come in after that, it is
  // left out of the verdict, which keeps showing the plain answer.
  const answer = isShown ? null : graded;
  const isAnswered = isShown || answer !== null;
  // Other forms in which the expression may be heard count as well as its own text. If nothing was
  // heard, an empty string is searched instead of undefined.
  const holdsExpr = ({ heard = '' }: SpokenAnswer) => usedExpr(heard, [word.text, ...(word.expr?.heardAs ?? [])]);
  const say = useScoredSay({
    wordId: word.id,
    part: 'natural',
    paused: isAnswered,
    onResult(spoken) {
      setGraded(spoken);
      // The match is worked out from the result just received, as the state set above can't be
      // read until the next redraw.
      onAnswer(sayRating({ result: spoken.result, match: holdsExpr(spoken) }));
    },
  });

  function show() {
    setShown(true);
    onAnswer('again');
  }

  // False too when the learner gave up, so the verdict isn't marked right and the score isn't
  // shown. An attempt without the expression also leaves the score out.
  const isUsed = answer !== null && holdsExpr(answer);
  const title = answer
    ? t(isUsed ? 'review.expr.natural.used' : 'review.expr.natural.notUsed', {
        text: word.text,
        heard: answer.heard ?? '',
      })
    : t('review.expr.natural.answer');
  return (
    <CardPage
      {...frame}
      prompt={t('review.expr.natural.prompt')}
      isAnswered={isAnswered}
      whileOpen={
        <>
          <SayFooter say={say} />
          <Button variant="text" label={t('review.say.showAnswer')} onPress={show} />
        </>
      }
    >
      <InView>
        <Card style={styles.card}>
          <Text variant="lead" language={getTarget()}>
            {quoted(word.expr?.stiff)}
          </Text>
          <Pill label={t('review.expr.natural.use', { meaning: wordMeaning(t, word) })} />
        </Card>
      </InView>
      {isAnswered && (
        <Verdict ok={isUsed} title={title} notes={[quoted(word.examples[0] ?? word.text)]}>
          {isUsed && <SayResultView result={answer.result} />}
        </Verdict>
      )}
    </CardPage>
  );
}

const styles = StyleSheet.create({ card: { gap: 10 } });
