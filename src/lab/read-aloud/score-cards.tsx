import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { type PronunciationResult, scoreToLevel } from '@/services/http/lab/pronunciation-result.records';
import { ScoreCard, useLevelLabel } from '@/ui';

export function ScoreCards({ result: { understandable, accent, badCount } }: { result: PronunciationResult }) {
  const { t } = useTranslation();
  const levelLabel = useLevelLabel();
  // A low score may come without a single word to mend, and is no reason for praise.
  const isClear = badCount === 0 && scoreToLevel(understandable) !== 'bad';

  function clarityCaption() {
    if (badCount > 0) return t('lab.understandableBad', { count: badCount });
    return isClear ? t('lab.understandableAll') : levelLabel('bad');
  }
  function accentCaption() {
    if (!isClear) return t('lab.accentHint');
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
