/*
 * Lets the learner choose how listening works and, in the "auto" mode, how long a wait to allow.
 * Both choices live in hooks outside the screen, which shows their current values and passes each
 * press straight to the setter; there is no save step.
 */
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { ChoiceCard, ChoiceChips, Screen, Text } from '@/ui';
import { useGuide } from '@/voice/guide/use-guide';
import { useVoiceMode, useVoiceWait, VOICE_MODES } from '@/voice/listening/voice-mode';
import { SettingsHeader } from '../settings-header';

/**
 * Listed in the order of the chips. Each value also completes a translation key, `voiceMode.wait.`
 * plus the value, so a new one needs its text.
 */
const WAITS = ['short', 'normal', 'long'] as const;

export function VoiceModeScreen() {
  const { t } = useTranslation();
  useGuide('voiceMode');
  // The mode decides whether the wait chips are rendered at all. Hiding them leaves `wait`
  // untouched, so switching away from "auto" and back doesn't reset it here.
  const [mode, setMode] = useVoiceMode();
  const [wait, setWait] = useVoiceWait();
  return (
    <Screen>
      <SettingsHeader title={t('voiceMode.title')} />
      <View accessibilityRole="radiogroup" accessibilityLabel={t('voiceMode.title')} style={styles.part}>
        {VOICE_MODES.map((choice) => (
          <ChoiceCard
            key={choice}
            icon={choice === 'auto' ? 'wave' : 'mic'}
            title={t(`voiceMode.${choice}.title`)}
            subtitle={t(`voiceMode.${choice}.note`)}
            selected={choice === mode}
            onPress={() => setMode(choice)}
          />
        ))}
      </View>
      {mode === 'auto' && (
        <View style={styles.part}>
          <Text weight="bold" accessibilityRole="header">
            {t('voiceMode.waitTitle')}
          </Text>
          <ChoiceChips
            label={t('voiceMode.waitTitle')}
            options={WAITS.map((value) => ({ value, text: t(`voiceMode.wait.${value}`) }))}
            value={wait}
            onPick={setWait}
          />
          <Text variant="caption" tone="muted">
            {t('voiceMode.waitNote')}
          </Text>
        </View>
      )}
    </Screen>
  );
}

const styles = StyleSheet.create({ part: { gap: 10 } });
