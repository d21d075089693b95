/*
 * Sets the learner's current overall band beside the target band, with a ruler below them. The
 * overall estimate and the exam profile go through shownBand and hubState, and the two results
 * steer the card. The band chooses between a figure and the "not measured" text, while the state
 * chooses the caption and what surrounds the ruler: a range above it when measured, a note below
 * it otherwise.
 */
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import type { ExamGoal, ExamHome } from '@/services/http/exam/exam.records';
import { Card, Text } from '@/ui';
import { BandRange } from '../../kit/band/band-range';
import { BandRuler } from '../../kit/band/band-ruler';
import { BAND_MIN_SAMPLES, hubState, shownBand } from '../../kit/band/band-scale';
import { useBandTexts } from '../../kit/band/use-band-texts';

export function BandCard({ bands, goal }: { bands: ExamHome['bands']; goal: ExamGoal }) {
  const { t } = useTranslation();
  const { profile, context, ...texts } = useBandTexts();
  const { lo, hi, capped, floored } = bands.overall;
  // A null band also goes to the ruler, and it drops both figures from title to h2 so that they
  // stay the same size.
  const band = shownBand(bands.overall, profile);
  // The state becomes part of a translation key below, so a state other than 'measured' needs a
  // text of its own: 'declared' looks up exam.hub.declaredNote.
  const state = hubState(bands, profile);

  return (
    <Card style={styles.card}>
      <View style={styles.top}>
        <View style={styles.now}>
          <Text variant="caption" tone="muted">
            {t(state === 'declared' ? 'exam.band.declared' : 'exam.band.estimate', { context })}
          </Text>
          <Text variant={band === null ? 'h2' : 'title'} style={styles.digits}>
            {band === null ? t('exam.band.notMeasured') : texts.mark(band, capped, floored)}
          </Text>
        </View>
        <View style={styles.target}>
          <Text variant="caption" tone="muted">
            {t('exam.band.target')}
          </Text>
          <Text variant={band === null ? 'h2' : 'title'} tone="primary" style={styles.digits}>
            {texts.band(goal.targetBand)}
          </Text>
        </View>
      </View>
      {state === 'measured' && <BandRange lo={lo} hi={hi} capped={capped} floored={floored} />}
      <BandRuler band={band} target={goal.targetBand} floor={goal.floor} />
      {state !== 'measured' && (
        <Text variant="small" tone="soft">
          {t(`exam.hub.${state}Note`, { count: BAND_MIN_SAMPLES, context })}
        </Text>
      )}
    </Card>
  );
}

const styles = StyleSheet.create({
  card: { gap: 10 },
  top: { flexDirection: 'row', gap: 12 },
  now: { flex: 1 },
  target: { maxWidth: '50%', alignItems: 'flex-end' },
  digits: { fontVariant: ['tabular-nums'] },
});
