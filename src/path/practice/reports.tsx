/*
 * Lets the learner report an item: a link asks for the reason, a sheet offers the reasons, and the
 * choice is sent to the service. useReports holds the state for both, so the link and the sheet
 * must be given the same object. An item's id goes from the link into asked, and after a
 * successful report into reported, which turns the link into a thank-you.
 */
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet } from 'react-native';
import { Pressable } from '@/platform/pressable';
import { services } from '@/services';
import { logFailure } from '@/services/diagnostics-log';
import { BottomSheet, Button, Text } from '@/ui';
import { touch } from '@/ui/theme';

/**
 * A reason is both the code that is sent and the end of a translation key, so a new one needs its
 * text under practiceGen.reportReason.
 */
const REASONS = ['wrong_answer', 'unclear', 'other'] as const;

/** Reports of faulty items. One that fails isn't told: its link simply stays. */
export function useReports() {
  // The id of the item that the sheet is open for, null while it is closed.
  const [asked, ask] = useState<string | null>(null);
  const [reported, setReported] = useState<readonly string[]>([]);

  // The sheet closes at once, before the answer. The id isn't lost by that, since asked keeps its
  // value within this call, and adding to the latest list keeps both ids when two reports overlap.
  function send(reason: (typeof REASONS)[number]) {
    if (asked === null) return;
    ask(null);
    services.practiceGen.report(asked, reason).then(
      () => setReported((ids) => [...ids, asked]),
      (error: unknown) => logFailure('practice.report', error),
    );
  }
  return { asked, reported, ask, send };
}

export type Reports = ReturnType<typeof useReports>;

export function ReportLink({ itemId, reports }: { itemId: string; reports: Reports }) {
  const { t } = useTranslation();
  if (reports.reported.includes(itemId)) {
    return (
      <Text variant="caption" tone="muted" aria-live="polite" style={styles.thanks}>
        {t('practiceGen.reported')}
      </Text>
    );
  }
  return (
    <Pressable accessibilityRole="button" onPress={() => reports.ask(itemId)} style={styles.link}>
      <Text variant="caption" weight="semibold" tone="muted">
        {t('practiceGen.report')}
      </Text>
    </Pressable>
  );
}

export function ReportSheet({ reports: { asked, ask, send } }: { reports: Reports }) {
  const { t } = useTranslation();
  return (
    <BottomSheet visible={asked !== null} title={t('practiceGen.reportTitle')} onClose={() => ask(null)}>
      {REASONS.map((reason) => (
        <Button
          key={reason}
          variant="secondary"
          label={t(`practiceGen.reportReason.${reason}`)}
          onPress={() => send(reason)}
        />
      ))}
    </BottomSheet>
  );
}

const styles = StyleSheet.create({
  link: { alignSelf: 'flex-end', justifyContent: 'center', minHeight: touch.min, minWidth: touch.min },
  thanks: { alignSelf: 'flex-end', paddingVertical: 12 },
});
