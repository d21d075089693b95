/*
 * Draws a warning that the microphone was denied and, where the platform can open the app's
 * settings, a small button that leads there. It takes no props and keeps no state, so whoever
 * renders it decides when the refusal is over.
 */
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { canOpenAppSettings, openAppSettings } from '@/platform/links';
import { Banner, Button } from '@/ui';

/** Trying again doesn't help here: only the settings do. */
export function MicRefused() {
  const { t } = useTranslation();
  return (
    <View style={styles.notice}>
      <Banner variant="warn" title={t('onboarding.mic.deniedTitle')} message={t('onboarding.mic.deniedMessage')} />
      {canOpenAppSettings && (
        <Button
          variant="secondary"
          size="sm"
          fullWidth={false}
          label={t('onboarding.mic.openSettings')}
          onPress={() => void openAppSettings()}
        />
      )}
    </View>
  );
}

const styles = StyleSheet.create({ notice: { gap: 12 } });
