/*
 * Shows the crash notice in a view that fills the app and reports the error from an effect, while
 * its buttons either call the given retry, without waiting for its promise, or reload the app.
 */
import { useEffect } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { Button } from '@/ui';
import { CentredNotice } from '../frame/centred-notice';
import { reloadApp } from '../frame/reload-app';
import { reportCrash } from './crash-reporting';

type CrashScreenProps = { error: unknown; retry: () => Promise<void> | void };

/** Stands in for the whole app when a screen can't be drawn. */
export function CrashScreen({ error, retry }: CrashScreenProps) {
  const { t } = useTranslation();
  // Runs after the notice is drawn, and again only for a different error value. Reporting catches
  // its own failures, so it can't bring this screen down too.
  useEffect(() => {
    reportCrash('crash.render', error);
  }, [error]);
  return (
    <View role="main" style={styles.fill}>
      <CentredNotice
        icon="info"
        title={t('gate.crash.title')}
        body={t('gate.crash.body')}
        footer={
          <>
            <Button label={t('common.retry')} onPress={() => void retry()} />
            <Button variant="secondary" label={t('gate.crash.restart')} onPress={reloadApp} />
          </>
        }
      />
    </View>
  );
}

const styles = StyleSheet.create({ fill: { flex: 1 } });
