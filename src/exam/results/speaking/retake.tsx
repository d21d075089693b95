/*
 * Lets the learner answer one speaking question a second time and sets the new result beside the
 * old. useRetake owns the whole course of it, from recording and its clock to sending, grading and
 * failures; the card only draws the state it is given and passes the button's presses back. Once
 * there is a graded second answer, the table takes the place of the recorder.
 */
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import type { RetakeSide, SpeakingRetake } from '@/services/http/exam/exam-speaking.records';
import { Card, RecordButton, Text } from '@/ui';
import { useBandTexts } from '../../kit/band/use-band-texts';
import { ErrorNote } from '../../kit/error-note';
import { ClockPill } from '../../runner/clocks/clock-pill';
import type { SectionAddress } from '../second-try';
import { useRetake } from './use-retake';

/**
 * The order of the rows in the table. Pronunciation is not among them, since it is stored apart
 * and may be missing.
 */
const CRITERIA = ['fluency', 'lexical', 'grammar'] as const;

export function Retake({ address, retake }: { address: SectionAddress; retake: SpeakingRetake }) {
  const { t } = useTranslation();
  // `take` gathers what is left over for the record button: its two states and the handlers for
  // press, release and a lost press.
  const { isGrading, secondsLeft, problem, comparison, retry, ...take } = useRetake(address, retake);

  // One of three things stands in the middle, in this order of precedence: the comparison, the
  // grading notice, the recorder. A problem during grading replaces the notice but does not bring
  // the recorder back; the error note below then offers the retry. Releasing the button finishes
  // the take, whereas a lost press interrupts it.
  return (
    <Card style={styles.card}>
      <Text variant="lead" accessibilityRole="header">
        {t('exam.speaking.result.retakeTitle')}
      </Text>
      <Text variant="small" tone="soft">
        {t('exam.speaking.result.retakeBody')}
      </Text>
      <Text weight="semibold">{retake.text}</Text>
      {retake.transcript ? (
        <Text variant="small" tone="muted">
          {t('exam.speaking.result.retakeYours', { text: retake.transcript })}
        </Text>
      ) : null}
      {comparison?.after ? (
        <Compare before={comparison.before} after={comparison.after} />
      ) : isGrading ? (
        !problem && (
          <Text variant="bodyS" tone="soft" aria-live="polite">
            {t('exam.speaking.result.retakeGrading')}
          </Text>
        )
      ) : (
        <View style={styles.recorder}>
          <RecordButton
            size={60}
            halo={12}
            recording={take.recording}
            preparing={take.preparing}
            accessibilityLabel={t(take.recording ? 'exam.speaking.stop' : 'exam.speaking.result.retakeRecord')}
            onPressIn={take.press}
            onPressOut={() => void take.finish()}
            onPressLost={() => void take.interrupt()}
          />
          <View>{take.recording && <ClockPill seconds={secondsLeft} />}</View>
        </View>
      )}
      {problem && <ErrorNote error={problem} onRetry={retry} />}
      <Text variant="caption" tone="muted">
        {t('exam.speaking.result.retakeNote')}
      </Text>
    </Card>
  );
}

/**
 * `before` may be null, when there is nothing to compare with; the first column then shows dashes.
 */
function Compare({ before, after }: { before: RetakeSide | null; after: RetakeSide }) {
  const { t } = useTranslation();
  const scale = useBandTexts();
  const write = (value: number | null) => (value === null ? t('exam.band.dash') : scale.band(value));
  // Whatever is missing, be it a whole side or a single criterion, becomes null here, so the code
  // below has one case to test. `??` keeps a score of 0, which `||` would turn into a dash.
  const row = (label: string, read: (side: RetakeSide) => number | null | undefined) => ({
    label,
    first: (before && read(before)) ?? null,
    second: read(after) ?? null,
  });
  const rows = CRITERIA.map((name) => row(t(`exam.criteria.${name}`), (side) => side.criteria?.[name]));
  // One side with pronunciation is enough for the row; the other side gets a dash.
  if (before?.pronunciation || after.pronunciation) {
    rows.push(row(t('exam.speaking.result.pronunciation'), (side) => side.pronunciation?.score));
  }

  // The second figure is marked as better only when both are known and it has risen: 5 to 6 is
  // marked, while 5 to 5 or a dash to 6 is not. The empty label in the top row keeps the headings
  // above their columns.
  return (
    <View style={styles.card}>
      <View style={styles.row}>
        <View style={styles.label} />
        {(['before', 'after'] as const).map((column) => (
          <Text key={column} variant="caption" tone="muted" style={styles.cell}>
            {t(`exam.speaking.result.${column}`)}
          </Text>
        ))}
      </View>
      {rows.map(({ label, first, second }) => (
        <View key={label} style={styles.row}>
          <Text variant="bodyS" style={styles.label}>
            {label}
          </Text>
          <Text tone="soft" style={styles.cell}>
            {write(first)}
          </Text>
          <Text
            weight="bold"
            tone={first !== null && second !== null && second > first ? 'ok' : 'ink'}
            style={styles.cell}
          >
            {write(second)}
          </Text>
        </View>
      ))}
      <Text variant="caption" tone="muted">
        {t('exam.speaking.result.retakeSaid', { text: after.transcript })}
      </Text>
    </View>
  );
}

/**
 * The fixed minimum width and the equally wide digits keep the figures of different rows in line.
 */
const styles = StyleSheet.create({
  card: { gap: 8 },
  recorder: { alignItems: 'center' },
  row: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  label: { flex: 1 },
  cell: { minWidth: 56, textAlign: 'right', fontVariant: ['tabular-nums'] },
});
