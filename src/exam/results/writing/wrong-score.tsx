/*
 * Shows a button that unfolds a row of topics, one for each criterion of the task and one for
 * errors, and sends the topic that is tapped as a report. `run` guards the sending: `busy` locks
 * the topics meanwhile, and `failed` puts a banner under them. Once a report has gone through, a
 * short line takes the place of it all for as long as the component stays mounted.
 */
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { textOr } from '@/core/i18n/lookup';
import { services } from '@/services';
import { useAction } from '@/shell/use-action';
import { Banner, Button, Text } from '@/ui';

type WrongScoreProps = { attemptId: string; taskId: string; criteria: readonly string[] };

/** Lets the learner tell us which part of a task's grade they doubt. */
export function WrongScore({ attemptId, taskId, criteria }: WrongScoreProps) {
  const { t } = useTranslation();
  const [isOpen, setOpen] = useState(false);
  const [isSent, setSent] = useState(false);
  const { busy, failed, run } = useAction();

  if (isSent) {
    return (
      <Text variant="small" tone="ok" aria-live="polite">
        {t('exam.writing.result.reportSent')}
      </Text>
    );
  }

  const topics = [
    ...criteria.map((id) => ({ id, label: textOr(t, `exam.criteria.${id}`, id) })),
    { id: 'errors', label: t('exam.writing.result.reportErrors') },
  ];
  const report = (topic: string) =>
    void run('exam.report', async () => {
      // The report has no fields for an exam, so its place is packed into two strings: attempt
      // `a1`, task `t2` and topic `errors` give `exam-w:a1` and `t2:errors`.
      await services.report.submit({
        sentenceId: `exam-w:${attemptId}`,
        word: `${taskId}:${topic}`,
        ipa: null,
        reason: 'other',
      });
      // Reached only when the submission resolves. After a failure the topics stay, and can be
      // tapped again.
      setSent(true);
    });

  return (
    <>
      <Button label={t('exam.writing.result.report')} variant="text" size="sm" onPress={() => setOpen(!isOpen)} />
      {isOpen && (
        <>
          <Text variant="small" tone="soft">
            {t('exam.writing.result.reportAsk')}
          </Text>
          <View style={styles.topics}>
            {topics.map(({ id, label }) => (
              <Button
                key={id}
                label={label}
                variant="secondary"
                size="xs"
                fullWidth={false}
                disabled={busy}
                onPress={() => report(id)}
                style={styles.topic}
              />
            ))}
          </View>
          {failed && <Banner variant="warn" message={t('exam.writing.result.reportFailed')} />}
        </>
      )}
    </>
  );
}

const styles = StyleSheet.create({
  topics: { flexDirection: 'row', flexWrap: 'wrap', gap: 8 },
  topic: { maxWidth: '100%' },
});
