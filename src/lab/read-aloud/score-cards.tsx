/*
 * Shows clarity and accent as two cards whose captions depend on each other. The accent is praised
 * or judged only once the clarity has nothing left to mend; until then its caption points back to
 * clarity.
 */
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { type PronunciationResult, scoreToLevel } from '@/services/http/lab/pronunciation-result.records';
import { ScoreCard, useLevelLabel } from '@/ui';

export function ScoreCards({ result: { understandable, accent, badCount } }: { result: PronunciationResult }) {
  const { t } = useTranslation();
  const levelLabel = useLevelLabel();
  // A low score is no reason for praise, however few words are to be mended.
  const isUnderstood = scoreToLevel(understandable) !== 'bad';
  // 92 without bad words is clear, 92 with one is understood but not clear, and 22 is neither.
  const isClear = isUnderstood && badCount === 0;

  function clarityCaption() {
    if (!isUnderstood) return levelLabel('bad');
    return isClear ? t('lab.understandableAll') : t('lab.understandableBad', { count: badCount });
  }
  // Called only when there is an accent score; with null the whole card is left out.
  function accentCaption() {
    if (!isClear) return t('lab.accentHint');
    // An accent below good gets the milder words for `near`, even at 22, while the card's level
    // still follows the score.
    return scoreToLevel(accent) === 'good' ? t('lab.accentGood') : levelLabel('near');
  }
  return (
    <View style={styles.row}>
      <ScoreCard
        title={t('lab.understandable')}
        value={understandable}
        level={scoreToLevel(understandable)}
        caption={clarityCaption()}
      />
      {accent !== null && (
        <ScoreCard title={t('lab.accent')} value={accent} level={scoreToLevel(accent)} caption={accentCaption()} />
      )}
    </View>
  );
}

const styles = StyleSheet.create({ row: { flexDirection: 'row', gap: 12 } });
