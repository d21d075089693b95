/*
 * Sends a report about a score that looks wrong, from a sheet that first holds a form and, once
 * that is sent, the thanks. `subjectOf` works out from the lab session and the optional `place`
 * what the report is about. The same subject fills the description that the learner reads and the
 * report that `send` submits, so the two can't differ. A failed attempt leaves the form open.
 */
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { RichText } from '@/core/i18n/rich-text';
import { useSheetFocus } from '@/platform/accessibility/sheet-focus';
import { services } from '@/services';
import { failureText } from '@/services/failure-text';
import type { ProblemReport } from '@/services/http/lab/report.types';
import { useGoBack } from '@/shell/navigation/go-back';
import { reportUnit } from '@/shell/navigation/report-unit';
import { useAction } from '@/shell/use-action';
import { Banner, Button, Icon, RadioRow, SheetPanel, TapShield, Text } from '@/ui';
import { usePalette } from '@/ui/theme';
import { useGuide } from '@/voice/guide/use-guide';
import { type LabSessionState, useLabSession } from '../lab-session';
import { findWord, type WordPlace } from '../word/word-place';
import { worstPhoneme } from '../word/word-sounds';

/**
 * The type follows from this list, and so do the radio buttons. A new reason also needs a text
 * under `report.reasons`.
 */
const REASONS = ['correct', 'sample', 'wrongWord', 'other'] as const;
type Reason = (typeof REASONS)[number];

/** What the report is about: the word from whose details it was opened, else the one to fix first. */
function subjectOf({ result, sentenceId }: LabSessionState, place: WordPlace | null) {
  // With a place, the word is looked up in the last result and may be missing there. Without one,
  // the word to fix first is taken, which can be null too.
  const found = place ? findWord(place, result?.words) : (result?.fixFirst ?? null);
  // A word from a conversation has nothing to do with the sentence that was read aloud last.
  const isOfSentence = place === null || found !== null;
  // For a word from a conversation that isn't in the last result, the report has no
  // `assessmentId`, an empty `sentenceId`, the word of the place and null for the sound. Spreading
  // false or null adds no key, so `assessmentId` is left out and not sent as null.
  return {
    ...(isOfSentence && result && { assessmentId: result.assessmentId }),
    sentenceId: (isOfSentence && sentenceId) || '',
    word: found?.text ?? place?.word ?? null,
    ipa: (found && worstPhoneme(found)?.ipa) ?? null,
  };
}

/** A sheet above the result, in which the learner says why a score looks wrong. */
export function ReportScreen({ place }: { place: WordPlace | null }) {
  const { t } = useTranslation();
  const close = useGoBack('/');
  // Goes from false to true once; from then on the thanks stand in the same sheet, and closing is
  // the way out.
  const [isSent, setIsSent] = useState(false);
  const sheet = useSheetFocus(close);
  useGuide('report');

  return (
    <SheetPanel
      ref={sheet}
      tabIndex={-1}
      accessibilityViewIsModal
      aria-modal
      role="dialog"
      aria-label={t('report.title')}
      onClose={close}
      closeLabel={t('report.backdrop')}
    >
      {isSent ? (
        <Thanks onClose={close} />
      ) : (
        <ReportForm place={place} onClose={close} onSent={() => setIsSent(true)} />
      )}
    </SheetPanel>
  );
}

type ReportFormProps = { place: WordPlace | null; onClose: () => void; onSent: () => void };

function ReportForm({ place, onClose, onSent }: ReportFormProps) {
  const { t } = useTranslation();
  const session = useLabSession();
  const subject = subjectOf(session, place);
  const { word, ipa } = subject;
  // A reason is chosen from the start, so the form can be sent at once and needs no check for a
  // missing choice.
  const [reason, setReason] = useState<Reason>('correct');
  const { busy, failure, run } = useAction();

  function send() {
    // Read at the tap and not while rendering, so the report carries the unit of that moment. Null
    // leaves the key out.
    const unit = reportUnit.get();
    const report: ProblemReport = { ...subject, reason, ...(unit !== null && { unit }) };
    // `onSent` hangs on the submission, so the thanks appear only after it has succeeded. A
    // rejection goes to `run`, whose `failure` fills the banner while the chosen reason stays for
    // another try.
    void run('lab.report', () => services.report.submit(report).then(onSent));
  }

  // The description names word and sound if both are known. A word without a sound gets the
  // general text, though the report still carries the word.
  return (
    <>
      <Text variant="h3" accessibilityRole="header">
        {t('report.title')}
      </Text>
      <Text variant="bodyS" tone="soft">
        {word !== null && ipa !== null ? (
          <RichText
            textKey="report.description"
            values={{ word, ipa }}
            bold={(text) => (
              <Text variant="bodyS" weight="bold">
                {text}
              </Text>
            )}
          />
        ) : (
          t('report.descriptionGeneric')
        )}
      </Text>
      <View accessibilityRole="radiogroup" style={styles.reasons}>
        {REASONS.map((one) => (
          <RadioRow
            key={one}
            label={t(`report.reasons.${one}`)}
            selected={one === reason}
            onPress={() => setReason(one)}
          />
        ))}
      </View>
      {failure && (
        <Banner variant="warn" message={t(failureText(failure.error, 'sending', { network: 'report.failed' }))} />
      )}
      <View style={styles.buttons}>
        <Button variant="secondary" label={t('report.cancel')} style={styles.cancel} onPress={onClose} />
        <Button label={t(busy ? 'report.sending' : 'report.send')} disabled={busy} style={styles.send} onPress={send} />
      </View>
    </>
  );
}

/**
 * The thanks replace the form without a new screen opening, so the alert role and the live region
 * are there to have a screen reader speak them.
 */
function Thanks({ onClose }: { onClose: () => void }) {
  const { t } = useTranslation();
  const { colors } = usePalette();
  return (
    <>
      <View style={[styles.badge, { backgroundColor: colors.okBg }]}>
        <Icon name="check" size={28} color={colors.ok} />
      </View>
      <Text variant="h3" accessibilityRole="header" style={styles.centred}>
        {t('report.thanksTitle')}
      </Text>
      <Text variant="bodyS" tone="soft" accessibilityRole="alert" aria-live="polite" style={styles.centred}>
        {t('report.thanks')}
      </Text>
      <TapShield>
        <Button label={t('report.close')} onPress={onClose} />
      </TapShield>
    </>
  );
}

const styles = StyleSheet.create({
  reasons: { gap: 8 },
  buttons: { flexDirection: 'row', gap: 10 },
  cancel: { flex: 1 },
  send: { flex: 1.5 },
  badge: {
    width: 56,
    height: 56,
    borderRadius: 28,
    alignSelf: 'center',
    alignItems: 'center',
    justifyContent: 'center',
  },
  centred: { textAlign: 'center' },
});
