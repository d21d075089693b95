/*
 * Draws the crash notice within its own safe-area provider and reports the error from an effect,
 * while the two buttons lead on through the caller's retry, whose promise isn't awaited, or
 * through reloadApp.
 */
import { useEffect } from 'react';
import { useTranslation } from 'react-i18next';
import { SafeAreaProvider } from 'react-native-safe-area-context';
import { Button } from '@/ui';
import { CentredNotice } from './centred-notice';
import { reportCrash } from './crash-reporting';
import { reloadApp } from './reload-app';

type CrashScreenProps = { error: unknown; retry: () => Promise<void> | void };

/** Stands in for a screen that can't be drawn, or for the whole app: it brings its own insets. */
export function CrashScreen({ error, retry }: CrashScreenProps) {
  const { t } = useTranslation();
  // Depends on the error alone: a redraw with a new retry function reports nothing more, another
  // error object does.
  useEffect(() => {
    reportCrash('crash.render', error);
  }, [error]);
  return (
    <SafeAreaProvider>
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
    </SafeAreaProvider>
  );
}
