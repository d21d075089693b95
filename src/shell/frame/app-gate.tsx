import { type ReactNode, useEffect, useLayoutEffect } from 'react';
import { useTranslation } from 'react-i18next';
import { Keyboard, StyleSheet, View } from 'react-native';
import { appVersion, isBelow } from '@/core/app-version';
import { setUnderNotice } from '@/core/notice';
import { useRemoteConfig } from '@/core/remote-config';
import type { RemoteConfig } from '@/core/remote-config-record';
import { answerBack } from '@/platform/back-button';
import { openAddress } from '@/platform/links';
import { hasCode } from '@/services/errors';
import { Button, ErrorLine, NoticeContext, NoticeCover, Text } from '@/ui';
import { useAction } from '../use-action';
import { CentredNotice } from './centred-notice';
import { fetchConfig } from './remote-config-sync';

export const storeUrl = (config: RemoteConfig) => config.updateUrl.android;

function Maintenance() {
  const { t } = useTranslation();
  const { busy: isChecking, failure, run } = useAction();
  return (
    <CentredNotice
      icon="clock"
      title={t('gate.maintenance.title')}
      body={t('gate.maintenance.body')}
      footer={
        <Button label={t('common.retry')} disabled={isChecking} onPress={() => void run('gate.check', fetchConfig)} />
      }
    >
      <ErrorLine centered message={hasCode(failure?.error, 'network') ? t('auth.error.network') : null} />
    </CentredNotice>
  );
}

function UpdateRequired({ url, have, want }: { url: string; have: string; want: string }) {
  const { t } = useTranslation();
  return (
    <CentredNotice
      icon="info"
      title={t('gate.update.title')}
      body={url ? t('gate.update.body') : t('gate.update.bodyNoLink')}
      footer={url ? <Button label={t('gate.update.button')} onPress={() => void openAddress(url)} /> : undefined}
    >
      <Text variant="caption" tone="muted" selectable>
        {t('gate.update.versions', { have, want })}
      </Text>
    </CentredNotice>
  );
}

/**
 * Closes the app while the gateway is down or this version is too old. The notice lies over the screens and doesn't
 * replace them: a running recording or exam goes on where it was, but no sound and no recording begins.
 */
export function AppGate({ children }: { children: ReactNode }) {
  const config = useRemoteConfig();
  const version = appVersion();
  const isTooOld = isBelow(version, config.minVersion);
  const isClosed = config.flags.maintenance || isTooOld;
  // Before the effects of the screens beneath, which may begin a sound.
  useLayoutEffect(() => {
    setUnderNotice(isClosed);
    return () => setUnderNotice(false);
  }, [isClosed]);
  useEffect(() => {
    if (!isClosed) return;
    Keyboard.dismiss();
    // Going back would close the screens beneath, unseen.
    return answerBack(() => {});
  }, [isClosed]);
  const notice = config.flags.maintenance ? (
    <Maintenance />
  ) : (
    <UpdateRequired url={storeUrl(config)} have={version ?? ''} want={config.minVersion} />
  );
  return (
    <NoticeContext value={isClosed ? notice : null}>
      <View role="main" style={styles.fill}>
        <NoticeCover>{children}</NoticeCover>
      </View>
    </NoticeContext>
  );
}

const styles = StyleSheet.create({ fill: { flex: 1 } });
