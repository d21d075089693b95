import type { ReactNode } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { NextView, ResultBox } from '@/block-kit';
import { formatInteger } from '@/core/formatters';
import type { BlockResult, PathBlockOf } from '@/services/http/path/blocks.records';
import { Button, Card, Icon, Text } from '@/ui';
import { usePalette } from '@/ui/theme';
import { FocusList } from './focus-list';
import type { SayScores } from './say-score';

type SoundResultProps = {
  block: PathBlockOf<'sound'>;
  result: BlockResult;
  scores: SayScores;
  onNext: () => void;
  onRetry?: () => void;
};

/** The verdicts on one step, each with the word or the sentence's place that follows the prefix of its key. */
const verdictsOf = ({ items }: BlockResult, prefix: string) =>
  items.filter(({ key }) => key.startsWith(prefix)).map((item) => ({ ...item, name: item.key.slice(prefix.length) }));

export function SoundResult({ block, result, scores, onNext, onRetry }: SoundResultProps) {
  const { t, i18n } = useTranslation();
  const number = (value: number) => formatInteger(value, i18n.language);
  const right = number(result.items.filter(({ correct }) => correct).length);
  const words = verdictsOf(result, 'sort:');
  const sentences = verdictsOf(result, 'say:');

  return (
    <NextView style={styles.result}>
      <ResultBox
        result={result}
        hasSecondTry={Boolean(onRetry)}
        title={t('blockSound.resultTitle', { right, total: number(result.items.length) })}
      />
      {words.length > 0 && (
        <Section title={t('blockSound.sortResult')}>
          {words.map(({ key, name: word, correct, answer }) => (
            <Line
              key={key}
              correct={correct}
              text={correct ? `${word} · /${answer ?? ''}/` : t('blockSound.wordWrong', { word, answer: answer ?? '' })}
            />
          ))}
        </Section>
      )}
      {sentences.length > 0 && (
        <Section title={t('blockSound.sayResult')}>
          {sentences.map(({ key, name, correct, given }) => {
            const text = block.say[Number(name)]?.text ?? '';
            const notes = scores[Number(name)]?.notes ?? [];
            const score = number(Number(given) || 0);
            return (
              <Line key={key} correct={correct} text={t('blockSound.sayScore', { text, score })}>
                {notes.length > 0 && <FocusList notes={notes} />}
              </Line>
            );
          })}
        </Section>
      )}
      <View style={styles.buttons}>
        <Button label={t('blockSound.continue')} onPress={onNext} />
        {onRetry && <Button label={t('blockSound.retry')} variant="text" onPress={onRetry} />}
      </View>
    </NextView>
  );
}

function Section({ title, children }: { title: string; children: ReactNode }) {
  return (
    <Card style={styles.section}>
      <Text accessibilityRole="header" weight="bold">
        {title}
      </Text>
      {children}
    </Card>
  );
}

function Line({ correct, text, children }: { correct: boolean; text: string; children?: ReactNode }) {
  const { t } = useTranslation();
  const { colors } = usePalette();
  return (
    <View style={styles.line}>
      <View accessible accessibilityRole="image" accessibilityLabel={t(correct ? 'blocks.correct' : 'blocks.wrong')}>
        <Icon name={correct ? 'check' : 'close'} size={20} color={correct ? colors.ok : colors.danger} />
      </View>
      <View style={styles.texts}>
        <Text variant="bodyS">{text}</Text>
        {children}
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  result: { gap: 12 },
  section: { gap: 8 },
  line: { flexDirection: 'row', alignItems: 'flex-start', gap: 8 },
  texts: { flex: 1, gap: 2 },
  buttons: { gap: 4 },
});
