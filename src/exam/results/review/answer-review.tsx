/*
 * Goes through the answers of a listening or reading section after it was handed in. The score
 * comes first, then the wrong answers, with a switch to show all of them. A listening section can
 * also unfold its transcript. Review items and questions come from different places and are
 * matched by their number n.
 */
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { useTarget } from '@/core/target';
import type {
  ExamQuestion,
  ListeningSection,
  QuestionReview,
  ReadingSection,
  SectionScore,
} from '@/services/http/exam/exam-questions.records';
import { Banner, Button, Card, Icon, Text } from '@/ui';
import { usePalette } from '@/ui/theme';
import { BandRange } from '../../kit/band/band-range';
import { useBandTexts } from '../../kit/band/use-band-texts';
import { answerInWords } from '../../kit/question/answer-in-words';
import { questionsOfListening, questionsOfReading } from '../../kit/question/attempt-answers';

/**
 * A section can have a score before it has a review. The score is then shown with a note that the
 * rest comes later.
 */
export function AnswerReview({ section }: { section: ListeningSection | ReadingSection }) {
  const { t } = useTranslation();
  const [showsAll, setShowsAll] = useState(false);
  const { score, review } = section;
  // Without a score this is null, which React leaves out.
  const scoreCard = score && <Score score={score} />;

  if (review === null) {
    return (
      <>
        {scoreCard}
        <Banner message={t('exam.review.later')} />
      </>
    );
  }

  // Kept in a constant that TypeScript still uses to narrow section in the lines below. This works
  // as long as section is never reassigned.
  const isListening = section.skill === 'listening';
  const questions = isListening ? questionsOfListening(section.parts) : questionsOfReading(section);
  // Parts may have no lines, and reading has none to show. An empty list leaves out the transcript
  // and its button.
  const lines = isListening ? section.parts.flatMap((part) => part.lines ?? []) : [];
  // With 3 wrong out of 10, the list starts with those 3 and the button switches to all 10. When
  // all are wrong there is no button, since both views would be the same. When none is, a line of
  // praise stands in the list's place until all are asked for.
  const wrong = review.filter(({ correct }) => !correct);
  return (
    <>
      {scoreCard}
      {wrong.length === 0 && !showsAll && (
        <Text weight="semibold" tone="ok">
          {t('exam.review.allRight')}
        </Text>
      )}
      {(showsAll ? review : wrong).map((item) => (
        <ReviewedAnswer key={item.n} item={item} question={questions.find(({ n }) => n === item.n)} />
      ))}
      {wrong.length < review.length && (
        <Button
          label={t(showsAll ? 'exam.review.onlyWrong' : 'exam.review.showAll')}
          variant="text"
          size="sm"
          onPress={() => setShowsAll(!showsAll)}
        />
      )}
      {lines.length > 0 && <Transcript text={lines.map((line) => line.text).join('\n\n')} />}
    </>
  );
}

/**
 * The count of right answers is always there; the line with the band is left out while the band is
 * null.
 */
function Score({ score: { raw, total, band, lo, hi, capped, floored } }: { score: SectionScore }) {
  const { t } = useTranslation();
  const scale = useBandTexts();
  return (
    <Card style={styles.card}>
      <Text variant="h2" accessibilityRole="header">
        {t('exam.review.correct', { raw, total })}
      </Text>
      {band !== null && (
        <Text tone="soft">{t('exam.review.bandLine', { band: scale.mark(band, capped, floored) })}</Text>
      )}
      <BandRange lo={lo} hi={hi} capped={capped} />
    </Card>
  );
}

/**
 * One answer beside the right one. The question can be undefined when no number matches, and the
 * answer is put into words without it. An explanation that is missing or empty takes up no space.
 */
function ReviewedAnswer({ item, question }: { item: QuestionReview; question: ExamQuestion | undefined }) {
  const { t } = useTranslation();
  const { colors } = usePalette();
  // Null is what marks a question left blank. Any other value is worded as an answer.
  const yours = item.your === null ? t('exam.review.blank') : answerInWords(item.your, question);
  return (
    <Card style={styles.card}>
      <View style={styles.head}>
        <Icon name={item.correct ? 'check' : 'close'} size={20} color={item.correct ? colors.ok : colors.danger} />
        <Text weight="bold">{t('exam.review.question', { n: item.n })}</Text>
      </View>
      <Text variant="bodyS" tone="soft">
        {t('exam.review.yours', { value: yours })}
      </Text>
      <Text variant="bodyS" weight="semibold">
        {t('exam.review.answer', { value: answerInWords(item.answer, question) })}
      </Text>
      {item.explain ? (
        <Text variant="small" tone="muted">
          {item.explain}
        </Text>
      ) : null}
    </Card>
  );
}

/**
 * Starts folded, so that the text doesn't push the page down before it is asked for. The fold is
 * kept here and is forgotten when the section's review is unmounted.
 */
function Transcript({ text }: { text: string }) {
  const { t } = useTranslation();
  // The transcript is in the language being learned and not in that of the interface, so the text
  // is marked with it.
  const [target] = useTarget();
  const [isShown, setShown] = useState(false);
  return (
    <>
      <Button
        label={t(isShown ? 'exam.review.hideScript' : 'exam.review.showScript')}
        variant="secondary"
        size="sm"
        onPress={() => setShown(!isShown)}
      />
      {isShown && (
        <Card>
          <Text variant="bodyS" language={target}>
            {text}
          </Text>
        </Card>
      )}
    </>
  );
}

const styles = StyleSheet.create({
  card: { gap: 6 },
  head: { flexDirection: 'row', alignItems: 'center', gap: 8 },
});
