/*
 * Renders one `MissedWork` as a screen: its `kind` picks the banner's message and what follows,
 * which is question numbers for `answers`, the full texts for `texts` and nothing more for `take`.
 * Meanwhile the clock of the `next` section may be running, so its seconds stand in the header and
 * a note stands over the button. Leaving and going on are left to the callbacks.
 */
import { useTranslation } from 'react-i18next';
import { StyleSheet } from 'react-native';
import type { ExamSection } from '@/services/http/exam/exam-attempt.records';
import { Banner, Button, Card, Screen, Text } from '@/ui';
import { ExamHeader } from '../../kit/exam-header';
import { SKILL_NAME } from '../../kit/exam-labels';
import { ClockPill } from '../clocks/clock-pill';
import { useSecondsToSend } from '../clocks/section-clock';
import type { MissedWork } from './missed-work';

type MissedNoticeProps = {
  title: string;
  missed: MissedWork;
  /**
   * The section whose clock is shown, not the one that was missed.
   */
  next: ExamSection | null;
  onGoOn: () => void;
  onExit: () => void;
};

/** Says what didn't count, and shows it a last time. */
export function MissedNotice({ title, missed, next, onGoOn, onExit }: MissedNoticeProps) {
  const { t } = useTranslation();
  // Null and 0 are treated alike below: there is no note, and the pill gets null.
  const seconds = useSecondsToSend(next);
  // The note needs a ternary: with `&&`, 0 seconds would put a bare number outside a text, which
  // React Native refuses.
  const footer = (
    <>
      {seconds ? (
        <Text variant="caption" tone="muted" style={styles.centred}>
          {t('exam.attempt.missed.clockRuns')}
        </Text>
      ) : null}
      <Button label={t('common.continue')} onPress={onGoOn} />
    </>
  );
  return (
    <Screen spacing={12} footer={footer}>
      <ExamHeader
        title={title}
        sub={t(SKILL_NAME[missed.section.skill])}
        leading="close"
        onLeading={onExit}
        trailing={<ClockPill seconds={seconds || null} />}
      />
      <Banner icon="clock" title={t('exam.attempt.missed.title')} message={t(`exam.attempt.missed.${missed.kind}`)} />
      {missed.kind === 'answers' && (
        <Card style={styles.card}>
          <Text variant="caption" weight="bold" tone="muted">
            {t('exam.attempt.missed.questions')}
          </Text>
          <Text>{missed.numbers.join(', ')}</Text>
        </Card>
      )}
      {missed.kind === 'texts' &&
        missed.texts.map(({ n, text }) => (
          <Card key={n} style={styles.card}>
            <Text variant="caption" weight="bold" tone="muted">
              {t('exam.writing.task', { n })}
            </Text>
            <Text selectable>{text}</Text>
          </Card>
        ))}
    </Screen>
  );
}

const styles = StyleSheet.create({ card: { gap: 6 }, centred: { textAlign: 'center' } });
