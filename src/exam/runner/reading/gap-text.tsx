import type { ExamQuestion } from '@/services/http/exam/exam-questions.records';
import { Text } from '@/ui';
import { usePalette } from '@/ui/theme';
import { answerInWords } from '../../kit/question/answer-in-words';
import type { Answers } from '../../kit/question/attempt-answers';

const GAP = /\[\[(\d+)\]\]/;

export const hasGaps = (text: string) => GAP.test(text);

type GapTextProps = { text: string; questions: readonly ExamQuestion[]; answers: Answers; active?: number };

/** A text whose numbered gaps show their answers. It belongs inside another text. */
export function GapText({ text, questions, answers, active }: GapTextProps) {
  const { colors } = usePalette();
  // Splitting leaves the numbers at the odd places.
  return text.split(GAP).map((piece, place) => {
    if (place % 2 === 0) return piece;
    const question = questions.find(({ n }) => String(n) === piece);
    const answer = answerInWords(answers[piece] ?? '', question);
    return (
      <Text
        // biome-ignore lint/suspicious/noArrayIndexKey: the pieces of a text never move
        key={place}
        weight="bold"
        tone={answer ? 'primary' : 'muted'}
        accessibilityLabel={answer ? `${piece}: ${answer}` : piece}
        style={String(active) === piece && { backgroundColor: colors.primarySoft }}
      >
        {answer ? ` ${piece}·${answer} ` : ` ${piece}… `}
      </Text>
    );
  });
}
