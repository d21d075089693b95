/*
 * Tells the learner whether the phone has a voice for the target language and offers the ways to
 * get one. The status comes from a hook and drives everything: the banner, the instructions, and
 * which buttons the footer holds. The recheck button passes nothing on here; its outcome reaches
 * the screen through that same hook.
 */
import { useTranslation } from 'react-i18next';
import { targetName } from '@/core/i18n/lookup';
import { useTarget } from '@/core/target';
import { openVoiceSettings } from '@/platform/voice-settings';
import { type DeviceVoiceStatus, recheckDeviceVoice } from '@/sound/player/device-voice';
import { Banner, Button, Screen, Text, WaitBlock } from '@/ui';
import { useGuide } from '@/voice/guide/use-guide';
import { useDeviceVoice } from '@/voice/playback/use-device-voice';
import { SettingsHeader, useBackToMe } from '../settings-header';

/** Whether the phone can read the target language aloud, and how to get a voice for it. */
export function VoiceMissingScreen() {
  const { t } = useTranslation();
  useGuide('voiceMissing');
  const goBack = useBackToMe();
  const status = useDeviceVoice();
  const [code] = useTarget();
  const target = targetName(t, code);
  // Also false while the status is still empty, so the download button and the instructions
  // already show during the check. The footer's text button goes back in both cases and changes
  // just its label.
  const hasVoice = status === 'ok';

  const footer = (
    <>
      {!hasVoice && (
        <Button icon="speaker" label={t('voiceMissing.download')} onPress={() => void openVoiceSettings()} />
      )}
      <Button variant="text" label={t(hasVoice ? 'common.back' : 'voiceMissing.continue')} onPress={goBack} />
    </>
  );
  return (
    <Screen spacing={16} footer={footer}>
      <SettingsHeader title={t('voiceMissing.screenTitle')} sub={t('voiceMissing.screenBody', { target })} />
      {status ? <Status status={status} target={target} /> : <WaitBlock label={t('voiceMissing.checking')} />}
      {!hasVoice && (
        <>
          <Text variant="small">{t('voiceMissing.pathAndroid', { target })}</Text>
          <Text variant="small" tone="muted">
            {t('voiceMissing.captionsLocked')}
          </Text>
        </>
      )}
      <Button variant="secondary" size="sm" label={t('voiceMissing.recheck')} onPress={recheckDeviceVoice} />
    </Screen>
  );
}

/**
 * Rendered once there is a status. "unknown" gets a neutral banner, since the check settled
 * nothing; whatever is neither "ok" nor "unknown" falls through to the warning.
 */
function Status({ status, target }: { status: DeviceVoiceStatus; target: string }) {
  const { t } = useTranslation();
  if (status === 'ok') return <Banner variant="ok" message={t('voiceMissing.statusOk', { target })} />;
  if (status === 'unknown') return <Banner message={t('voiceMissing.statusUnknown')} />;
  return (
    <Banner
      variant="warn"
      title={t('voiceMissing.statusMissingTitle', { target })}
      message={t('voiceMissing.statusMissing')}
    />
  );
}
