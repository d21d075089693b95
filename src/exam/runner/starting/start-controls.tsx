/*
 * Shows either one start button or, once an attempt under way has been found, a card offering to
 * go on with it or start it over. It keeps no state: `useStartAttempt` owns the phase and the
 * error, and each press goes back to it through `ctl`.
 */
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { Button, Card, TapShield, Text } from '@/ui';
import { ErrorNote } from '../../kit/error-note';
import type { StartControl } from './use-start-attempt';

/**
 * `label` names just the plain button; the card brings its own texts.
 */
export function StartControls({ ctl, label }: { ctl: StartControl; label: string }) {
  const { t } = useTranslation();
  // The two are independent: a restart that fails returns to `choose` with its error, so the note
  // then stands above the card.
  const { state, error } = ctl;
  return (
    <View style={[styles.column, styles.atEnd]}>
      {error && <ErrorNote error={error} />}
      {state.phase === 'choose' ? (
        // "Start over" comes up where "Start" was.
        <TapShield>
          <Card style={styles.column}>
            <View accessible accessibilityRole="header" style={styles.heading}>
              <Text weight="bold">{t('exam.resume.title')}</Text>
              <Text variant="small" tone="soft">
                {t('exam.resume.progress', { done: state.done, total: state.total })}
              </Text>
            </View>
            <Button label={t('exam.resume.continue')} size="sm" onPress={ctl.resume} />
            <Button label={t('exam.resume.restart')} size="sm" variant="secondary" onPress={ctl.restart} />
            <Text variant="caption" tone="muted">
              {t('exam.resume.restartNote')}
            </Text>
          </Card>
        </TapShield>
      ) : (
        <Button label={label} disabled={state.phase === 'starting'} onPress={ctl.start} />
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  column: { gap: 10 },
  atEnd: { marginTop: 'auto', paddingTop: 12 },
  heading: { gap: 2 },
});
