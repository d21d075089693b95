/*
 * Covers the app with a full-screen notice while the remote config says that it is closed.
 * `AppGate` derives that from the config and the app's version at each render, and maintenance
 * wins when both reasons hold. The screens stay mounted under the notice, out of reach, while an
 * effect keeps the back button answered. The retry of the maintenance notice changes nothing here
 * itself: the notice goes once a render sees a config that no longer closes the app.
 */
import { type ReactNode, useEffect, useState } from 'react';
import { useTranslation } from 'react-i18next';
import { Keyboard, StyleSheet, View } from 'react-native';
import { appVersion, isBelow } from '@/core/app-version';
import { useRemoteConfig } from '@/core/remote-config';
import type { RemoteConfig } from '@/core/remote-config-record';
import { answerBack } from '@/platform/back-button';
import { openAddress } from '@/platform/links';
import { Button, Text } from '@/ui';
import { usePalette } from '@/ui/theme';
import { CentredNotice } from './centred-notice';
import { refreshConfig } from './remote-config-sync';

export const storeUrl = (config: RemoteConfig) => config.updateUrl.android;

function Maintenance() {
  const { t } = useTranslation();
  // Disables the button during a check, so that impatient presses don't start several at once.
  const [isChecking, setChecking] = useState(false);
  const check = async () => {
    setChecking(true);
    await refreshConfig(true);
    setChecking(false);
  };
  return (
    <CentredNotice
      icon="clock"
      title={t('gate.maintenance.title')}
      body={t('gate.maintenance.body')}
      footer={<Button label={t('common.retry')} disabled={isChecking} onPress={() => void check()} />}
    />
  );
}

/**
 * Without a `url` there is nothing to open: the button is left out and the body text is the one
 * that mentions no link.
 */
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

/** For a screen reader, and in a browser (`inert`) for keys and pointers as well. */
const OUT_OF_REACH = {
  accessibilityElementsHidden: true,
  importantForAccessibility: 'no-hide-descendants',
  inert: true,
} as const;

/**
 * Closes the app while the gateway is down or this version is too old. The notice lies over the screens and doesn't
 * replace them: a running recording or exam goes on where it was.
 */
export function AppGate({ children }: { children: ReactNode }) {
  const { colors } = usePalette();
  const config = useRemoteConfig();
  const version = appVersion();
  const isTooOld = isBelow(version, config.minVersion);
  const isClosed = config.flags.maintenance || isTooOld;
  // `answerBack` returns its own undo, which React runs when the gate opens or unmounts. Since
  // `isClosed` is the one dependency, a change from maintenance to a version too old keeps the
  // same handler.
  useEffect(() => {
    if (!isClosed) return;
    Keyboard.dismiss();
    // Going back would close the screens beneath, unseen.
    return answerBack(() => {});
  }, [isClosed]);
  // `children` keep their place in the tree in both states, so React preserves their state.
  // Spreading `false` adds no props.
  return (
    <View style={styles.fill}>
      <View style={styles.fill} {...(isClosed && OUT_OF_REACH)}>
        {children}
      </View>
      {isClosed && (
        <View style={[StyleSheet.absoluteFill, { backgroundColor: colors.canvas }]} accessibilityViewIsModal>
          {config.flags.maintenance ? (
            <Maintenance />
          ) : (
            <UpdateRequired url={storeUrl(config)} have={version ?? ''} want={config.minVersion} />
          )}
        </View>
      )}
    </View>
  );
}

const styles = StyleSheet.create({ fill: { flex: 1 } });
