/*
 * Shows what the learner has to read before writing: a card with the prompt and any chart, figure,
 * picture or given words, and a second card with the tone and points of a letter. Both are drawn
 * from the task's fields alone and hold no state, so whoever renders them decides when they
 * change.
 */
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import type { WritingTask } from '@/services/http/exam/exam-writing.records';
import { Card, Icon, Pill, Text } from '@/ui';
import { usePalette } from '@/ui/theme';
import { ChartView } from '../../kit/chart/chart-view';
import { ExamImage } from '../../kit/exam-image';
import { LETTER_TONE } from '../../kit/exam-labels';
import { FigureView } from '../../kit/figure/figure-view';

/**
 * A given word is also the React key of its pill, so the list must not hold the same word twice.
 */
export function PromptCard({ task: { prompt, chart, figure, image, imageAlt, givenWords } }: { task: WritingTask }) {
  const { t } = useTranslation();
  return (
    <Card style={styles.card}>
      <Text variant="bodyS">{prompt}</Text>
      {chart && <ChartView chart={chart} />}
      {figure && <FigureView figure={figure} />}
      {image ? <ExamImage image={image} alt={imageAlt} /> : null}
      {givenWords && (
        <View role="group" accessibilityLabel={t('exam.writing.givenWords')} style={styles.words}>
          <Text variant="caption" tone="muted">
            {t('exam.writing.givenWords')}
          </Text>
          {givenWords.map((word) => (
            <Pill key={word} label={word} />
          ))}
        </View>
      )}
    </Card>
  );
}

/**
 * Without points and without a tone it draws nothing, so a caller can render it for any task and
 * get no empty card. The hooks stand above that early return because React needs them in the same
 * order on every render. The bullets are keyed by their text and so have to differ.
 */
export function LetterBrief({ bullets = [], tone }: Pick<WritingTask, 'bullets' | 'tone'>) {
  const { t } = useTranslation();
  const { colors } = usePalette();
  if (bullets.length === 0 && !tone) return null;
  return (
    <Card tone="primarySoft" style={styles.card}>
      {tone && <Pill label={t('exam.writing.letter.tone', { tone: t(LETTER_TONE[tone]) })} tone="neutral" />}
      {bullets.length > 0 && (
        <Text variant="small" weight="bold">
          {t('exam.writing.letter.points')}
        </Text>
      )}
      {bullets.map((bullet) => (
        <View key={bullet} accessible style={styles.bullet}>
          <View style={styles.check}>
            <Icon name="check" size={16} color={colors.primaryInk} />
          </View>
          <Text variant="small" style={styles.point}>
            {bullet}
          </Text>
        </View>
      ))}
    </Card>
  );
}

/**
 * `point` takes the width left beside the icon, so that a long bullet wraps there.
 */
const styles = StyleSheet.create({
  card: { gap: 10 },
  words: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: 6 },
  bullet: { flexDirection: 'row', gap: 8 },
  check: { marginTop: 3 },
  point: { flex: 1 },
});
