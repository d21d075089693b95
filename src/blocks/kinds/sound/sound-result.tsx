/*
 * Shows the graded block: a headline with the count, then the sorted words and the sentences, then
 * the ways on. The gateway's items decide what is right. Their keys, such as "sort:ship" or
 * "say:1", tell which section an item belongs to and which word or sentence it is about. The local
 * `scores` only add what the items lack, the notes on single sounds.
 */
import type { ReactNode } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { NextView, ResultBox } from '@/block-kit';
import { formatInteger } from '@/core/formatters';
import type { BlockResult, PathBlockOf } from '@/services/http/path/blocks.records';
import { Button, Card, Icon, Text } from '@/ui';
import type { IconName } from '@/ui/icon';
import { usePalette } from '@/ui/theme';
import { FocusList } from './focus-list';
import type { SayScores } from './say-score';

type SoundResultProps = {
  block: PathBlockOf<'sound'>;
  result: BlockResult;
  /**
   * The scores of this try by sentence place, empty for a sentence without one.
   */
  scores: SayScores;
  onNext: () => void;
  /**
   * Left out when no further try is allowed, which also removes the button and tells `ResultBox`
   * so.
   */
  onRetry?: () => void;
};

/** The verdicts on one step, each with the word or the sentence's place that follows the prefix of its key. */
const verdictsOf = ({ items }: BlockResult, prefix: string) =>
  items.filter(({ key }) => key.startsWith(prefix)).map((item) => ({ ...item, name: item.key.slice(prefix.length) }));

export function SoundResult({ block, result, scores, onNext, onRetry }: SoundResultProps) {
  const { t, i18n } = useTranslation();
  const number = (value: number) => formatInteger(value, i18n.language);
  // Counts over both sections. A skipped sentence is an item too, so one right word and one
  // skipped sentence give 1 of 2.
  const right = number(result.items.filter(({ correct }) => correct).length);
  // For "sort:ship" the name is "ship", used directly as the word. Items with another prefix fall
  // out here.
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
              verdict={correct ? 'right' : 'wrong'}
              text={correct ? `${word} · /${answer ?? ''}/` : t('blockSound.wordWrong', { word, answer: answer ?? '' })}
            />
          ))}
        </Section>
      )}
      {sentences.length > 0 && (
        <Section title={t('blockSound.sayResult')}>
          {sentences.map(({ key, name, correct, given }) => {
            // For "say:1" the name is "1", so this is the second sentence. A place the block does
            // not have gives an empty text instead of an error.
            const text = block.say[Number(name)]?.text ?? '';
            // May be missing although the sentence has a score, so both this and `given` must be
            // empty before the line says skipped.
            const said = scores[Number(name)];
            // Of an answer that another device gave, only the gateway knows the scores.
            if (!said && given === null) return <Line key={key} verdict="skipped" text={text} />;
            // Without a local score the line still shows its points, just no sounds to practise.
            const notes = said?.notes ?? [];
            // `given` is text or null: "73" becomes 73, while null or text that is no number
            // becomes 0.
            const score = number(Number(given) || 0);
            return (
              <Line key={key} verdict={correct ? 'right' : 'wrong'} text={t('blockSound.sayScore', { text, score })}>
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

/**
 * "skipped" is a verdict of its own, so that an unread sentence is not shown as one with 0 points.
 */
type LineProps = { verdict: 'right' | 'wrong' | 'skipped'; text: string; children?: ReactNode };

function Line({ verdict, text, children }: LineProps) {
  const { t } = useTranslation();
  const { colors } = usePalette();
  // Skipped and wrong share the same icon. The label tells them apart, as the icon's spoken name
  // in each case and as visible text under a skipped sentence. The cast narrows the icon names,
  // which would otherwise be plain strings.
  const { icon, label, color } = {
    right: { icon: 'check', label: t('blocks.correct'), color: colors.ok },
    wrong: { icon: 'close', label: t('blocks.wrong'), color: colors.danger },
    skipped: { icon: 'close', label: t('handwrite.result.skipped'), color: colors.muted },
  }[verdict] as { icon: IconName; label: string; color: string };
  return (
    <View style={styles.line}>
      <View accessible accessibilityRole="image" accessibilityLabel={label}>
        <Icon name={icon} size={20} color={color} />
      </View>
      <View style={styles.texts}>
        <Text variant="bodyS">{text}</Text>
        {verdict === 'skipped' && (
          <Text variant="small" tone="muted">
            {label}
          </Text>
        )}
        {children}
      </View>
    </View>
  );
}

/**
 * The texts take the remaining width, so a long sentence wraps beside the icon and not under it.
 */
const styles = StyleSheet.create({
  result: { gap: 12 },
  section: { gap: 8 },
  line: { flexDirection: 'row', alignItems: 'flex-start', gap: 8 },
  texts: { flex: 1, gap: 2 },
  buttons: { gap: 4 },
});
