/*
 * Shows a sentence the learner got wrong, with the wrong words marked, and has them say the
 * corrected one until it passes or they ask to see it. A graded attempt comes in through
 * useScoredSay, is reported as a rating, goes to the why-wrong sheet and ends up in state. What
 * the page shows follows from that stored attempt and from whether the answer was revealed.
 * Revealing wins over a grade, also over one that arrives later.
 */
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { formatDate } from '@/core/formatters';
import { getTarget } from '@/core/target';
import type { GrammarReviewItem } from '@/services/http/vocabulary/vocab.records';
import type { ReviewRating } from '@/services/http/vocabulary/vocab.types';
import { Button, Card, InView, Text } from '@/ui';
import { radii, usePalette } from '@/ui/theme';
import { HeardSentence } from '../../kit/heard-sentence';
import { SayFooter } from '../../kit/say-footer';
import { type SpokenAnswer, useScoredSay } from '../../kit/use-scored-say';
import { Verdict } from '../../kit/verdict';
import { useWhyWrongSheet } from '../../why-wrong/use-why-wrong-sheet';
import { WhyWrongSheet } from '../../why-wrong/why-wrong-sheet';
import { CardPage, type WordCardProps } from '../parts/card-page';
import { CorrectSentence } from '../parts/correct-sentence';
import { formatInterval, sayRating } from '../rules/schedule';
import { markSaid } from '../rules/sentences';

type GrammarCardProps = Omit<WordCardProps, 'word'> & { card: GrammarReviewItem };

/** A sentence that went wrong in a conversation, to be said until it is right. The first try counts. */
export function GrammarCard({ card, onAnswer, ...frame }: GrammarCardProps) {
  const { t, i18n } = useTranslation();
  // The first rating reported, kept for the interval in the verdict. With nextS of 60 for again
  // and 86400 for good, a failed try followed by a good one still shows the interval for 60.
  const [recorded, setRecorded] = useState<ReviewRating | null>(null);
  /** The last one in the right words. */
  const [graded, setGraded] = useState<SpokenAnswer | null>(null);
  const [isShown, setShown] = useState(false);
  // A grade can still arrive after the sentence was shown; masking it here keeps a verdict from
  // appearing beside the revealed answer.
  const answer = isShown ? null : graded;
  const sheet = useWhyWrongSheet();
  const isPassed = answer !== null && sayRating(answer) !== 'again';
  // A failed attempt does not count as answered, so the footer keeps the speak button and the way
  // to show the sentence.
  const isAnswered = isShown || isPassed;

  function report(rating: ReviewRating) {
    // The updater sees the current state, so a later rating can't replace the first even if this
    // closure is old.
    setRecorded((first) => first ?? rating);
    // Runs for later attempts as well; this card leaves it to the session to keep the first.
    onAnswer(rating);
  }
  const say = useScoredSay({
    wordId: card.id,
    part: 'word',
    kind: 'sentence',
    paused: isAnswered || sheet.info !== null,
    onResult(spoken) {
      report(sayRating(spoken));
      // When the sheet takes the attempt because the words were others, the stored one is cleared,
      // so the sheet explains it alone. An attempt in the right words that still rates again is
      // stored and shown as HeardSentence.
      const isOther = sheet.explain(spoken, { context: 'grammar', correct: [card.correct], hint: card.hint });
      setGraded(isOther ? null : spoken);
    },
  });
  function show() {
    setShown(true);
    // Counts as again if nothing was said before; after a failed attempt the rating of that
    // attempt stands.
    report('again');
  }

  return (
    <CardPage
      {...frame}
      isAnswered={isAnswered}
      whileOpen={
        <>
          <SayFooter say={say} />
          <Button variant="text" label={t('review.grammar.show')} onPress={show} />
        </>
      }
    >
      <Text variant="caption" tone="muted">
        {t('review.grammar.source', { date: formatDate(card.createdAt, i18n.language) })}
      </Text>
      <Card style={styles.card}>
        <SaidSentence said={card.said} correct={card.correct} />
        <Text weight="semibold" accessibilityRole="header">
          {t('review.grammar.prompt')}
        </Text>
        {card.hint ? (
          <Text variant="small" tone="soft">
            {t('review.grammar.hint', { hint: card.hint })}
          </Text>
        ) : null}
      </Card>
      {isShown && <CorrectSentence sentence={card.correct} />}
      {answer && !isPassed && <HeardSentence answer={answer} />}
      {answer && isPassed && recorded && (
        <Verdict
          ok
          title={t('review.grammar.youSaid', { sentence: answer.heard || answer.text })}
          notes={[t('review.grammar.ok', { when: formatInterval(card.nextS[recorded], t) })]}
        />
      )}
      <WhyWrongSheet info={isShown ? null : sheet.info} onClose={sheet.close} />
    </CardPage>
  );
}

/**
 * Draws the sentence piece by piece as markSaid splits it, with a box around the wrong pieces. The
 * row wraps, so a long sentence breaks between pieces.
 */
function SaidSentence({ said, correct }: { said: string; correct: string }) {
  const { colors } = usePalette();
  const marked = [styles.marked, { borderColor: colors.danger, backgroundColor: colors.dangerBg }];
  return (
    <InView style={styles.sentence}>
      {markSaid(said, correct).map(({ text, isWrong }, place) => (
        // biome-ignore lint/suspicious/noArrayIndexKey: a sentence can hold a word twice.
        <View key={place} style={isWrong && marked}>
          <Text variant="h3" weight="semibold" tone={isWrong ? 'danger' : 'ink'} language={getTarget()}>
            {text}
          </Text>
        </View>
      ))}
    </InView>
  );
}

const styles = StyleSheet.create({
  card: { gap: 10 },
  sentence: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: 6 },
  marked: { paddingHorizontal: 6, borderWidth: 2, borderRadius: radii.sm },
});
