/*
 * Shows a picture or a meaning and has the learner say the word from memory. One graded attempt or
 * giving up ends the card, whichever comes first. A graded attempt is stored for the verdict,
 * reported as a rating and handed to the why-wrong sheet. Giving up hides both the verdict and the
 * sheet, even if a grade is still on its way.
 */
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet } from 'react-native';
import { Button, Card, ConceptImage, InView, Text } from '@/ui';
import { wordMeaning } from '../../kit/meanings';
import { SayFooter } from '../../kit/say-footer';
import { SayResultView } from '../../kit/say-result-view';
import { type SpokenAnswer, useScoredSay } from '../../kit/use-scored-say';
import { Verdict } from '../../kit/verdict';
import { WordTitle } from '../../kit/word-title';
import { useWhyWrongSheet } from '../../why-wrong/use-why-wrong-sheet';
import { WhyWrongSheet } from '../../why-wrong/why-wrong-sheet';
import { CardPage, type WordCardProps } from '../parts/card-page';
import { sayRating } from '../rules/schedule';

/** See a picture or a meaning, say the word. */
export function SayCard({ word, onAnswer, ...frame }: WordCardProps) {
  const { t } = useTranslation();
  const [graded, setGraded] = useState<SpokenAnswer | null>(null);
  const [gaveUp, setGaveUp] = useState(false);
  const sheet = useWhyWrongSheet();
  // A grade that comes after giving up has nothing more to say.
  const answer = gaveUp ? null : graded;
  // Any grade closes the card, also one for another word or for a badly said one; there is no
  // second try here.
  const isAnswered = gaveUp || answer !== null;
  const say = useScoredSay({
    wordId: word.id,
    part: 'recall',
    paused: isAnswered,
    onResult(spoken) {
      setGraded(spoken);
      // A grade that comes after giving up is reported too. The again from giving up was sent
      // before it, so that one stays the first.
      onAnswer(sayRating(spoken));
      const { text, note } = word;
      // What the sheet returns is not needed: the card is answered either way, and the verdict for
      // a wrong word stands behind the sheet.
      sheet.explain(spoken, { context: 'review', correct: [text], note, word: text });
    },
  });

  function giveUp() {
    setGaveUp(true);
    onAnswer('again');
  }

  // The word itself appears only after the answer, since it would give the solution away. A match
  // of exactly false leads to the verdict with what was heard; any other value, a missing one
  // included, leads to the scores of the sounds.
  return (
    <CardPage
      {...frame}
      prompt={t(word.imageUrl ? 'review.say.prompt' : 'review.say.promptMeaning')}
      isAnswered={isAnswered}
      whileOpen={
        <>
          <SayFooter say={say} />
          <Button variant="text" label={t('review.say.showAnswer')} onPress={giveUp} />
        </>
      }
    >
      <Card style={styles.card}>
        {word.imageUrl ? <ConceptImage concept={word.concept} uri={word.imageUrl} size={150} /> : null}
        <InView style={styles.card}>
          <Text variant="lead" style={styles.meaning}>
            {wordMeaning(t, word)}
          </Text>
          {isAnswered && <WordTitle word={word} size="h2" />}
        </InView>
      </Card>
      {answer?.match === false && (
        <Verdict ok={false} title={t('review.say.wrongWord', { heard: answer.heard ?? '', word: word.text })} />
      )}
      {answer && answer.match !== false && (
        <Verdict ok={sayRating(answer) !== 'again'} title={t('review.say.good', { word: word.text })}>
          <SayResultView result={answer.result} single />
        </Verdict>
      )}
      <WhyWrongSheet info={gaveUp ? null : sheet.info} onClose={sheet.close} />
    </CardPage>
  );
}

const styles = StyleSheet.create({ card: { alignItems: 'center', gap: 10 }, meaning: { textAlign: 'center' } });
