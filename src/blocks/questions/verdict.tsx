/*
 * Shows the outcome of one graded answer: a coloured heading, then whichever notes apply to it.
 */
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import type { ResultItem } from '@/services/http/path/path-shared.records';
import { Icon, Text } from '@/ui';
import { radii, usePalette } from '@/ui/theme';

/**
 * For a wrong answer that was left blank, with `showAnswer` false, the box says that it was blank
 * but doesn't give the solution away.
 */
export function Verdict({ item, showAnswer }: { item: ResultItem; showAnswer: boolean }) {
  const { t } = useTranslation();
  const { colors } = usePalette();
  // The same word picks the icon's colour from the palette and the tone of the label, so the two
  // agree.
  const tone = item.correct ? 'ok' : 'danger';
  // The notes on blanks, solutions and missing marks depend on this. The explanation doesn't, so
  // it also follows a correct answer.
  const isWrong = !item.correct;
  return (
    <View accessible style={[styles.box, { backgroundColor: item.correct ? colors.okBg : colors.dangerBg }]}>
      <View style={styles.heading}>
        <Icon name={item.correct ? 'check' : 'close'} size={16} color={colors[tone]} />
        <Text variant="small" weight="bold" tone={tone}>
          {t(item.correct ? 'blocks.correct' : 'blocks.wrong')}
        </Text>
      </View>
      {isWrong && item.given === null && <Text variant="small">{t('blocks.blank')}</Text>}
      {isWrong && showAnswer && item.answer ? (
        <Text variant="small" weight="semibold">
          {t('blocks.answerWas', { answer: item.answer })}
        </Text>
      ) : null}
      {isWrong && item.hint?.code === 'marks_missing' && <Text variant="small">{t('blocks.marksMissing')}</Text>}
      {item.explain ? (
        <Text variant="small" tone="soft">
          {item.explain}
        </Text>
      ) : null}
    </View>
  );
}

const styles = StyleSheet.create({
  box: { padding: 12, gap: 4, borderRadius: radii.md },
  heading: { flexDirection: 'row', alignItems: 'center', gap: 6 },
});
