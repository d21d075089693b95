/*
 * Shows a banner while the app's version is below the latest one in the remote config. Putting it
 * aside stores that version, and the note stays away as long as the config names the same one. The
 * update button opens the store's address.
 */
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { appVersion, isBelow } from '@/core/app-version';
import { useRemoteConfig } from '@/core/remote-config';
import { KEYS, storage, useStored } from '@/core/storage';
import { openAddress } from '@/platform/links';
import { Banner, Button } from '@/ui';
import { storeUrl } from '../frame/app-gate';

/** Tells of a newer version until the learner puts it aside. */
export function UpdateNote() {
  const { t } = useTranslation();
  const config = useRemoteConfig();
  const dismissed = useStored(() => storage.getText(KEYS.updateDismissed));
  const { latestVersion } = config;
  // The version itself is stored, not a flag: after 1.2 was put aside, the note returns once the
  // config says 1.3.
  if (!isBelow(appVersion(), latestVersion) || dismissed === latestVersion) return null;

  // Without an address the update button is left out, and the banner can only be put aside.
  const url = storeUrl(config);
  return (
    <View style={styles.note}>
      <Banner message={t('gate.available.message', { version: latestVersion })} />
      <View style={styles.buttons}>
        <Button
          variant="text"
          size="xs"
          fullWidth={false}
          label={t('gate.available.later')}
          onPress={() => storage.set(KEYS.updateDismissed, latestVersion)}
        />
        {url !== '' && (
          <Button
            variant="text"
            size="xs"
            fullWidth={false}
            label={t('gate.available.update')}
            onPress={() => void openAddress(url)}
          />
        )}
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  note: { gap: 4 },
  buttons: { flexDirection: 'row', justifyContent: 'flex-end', gap: 8 },
});
