import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { type PronunciationResult, scoreToLevel } from '@/services/http/lab/pronunciation-result.records';
import { ScoreCard } from '@/ui';

export function ScoreCards({ result: { understandable, accent, badCount } }: { result: PronunciationResult }) {
  const { t } = useTranslation();
  return (
    <View style={styles.row}>
      <ScoreCard
        title={t('lab.understandable')}
        value={understandable}
        level={scoreToLevel(understandable)}
        caption={badCount > 0 ? t('lab.understandableBad', { count: badCount }) : t('lab.understandableAll')}
      />
      {accent !== null && (
        <ScoreCard
          title={t('lab.accent')}
          value={accent}
          level={scoreToLevel(accent)}
          caption={t(badCount > 0 ? 'lab.accentHint' : 'lab.accentGood')}
        />
      )}
    </View>
  );
}

const styles = StyleSheet.create({ row: { flexDirection: 'row', gap: 12 } });
