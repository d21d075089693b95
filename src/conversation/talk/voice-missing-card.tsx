/*
 * Warns that the partner can't be heard, first as a card with two buttons, then as a small pill.
 * Two local flags drive it: one button opens the voice settings and adds a text on the way there,
 * the other folds the card. Neither flag is ever set back, so the full card returns only when the
 * component is mounted anew.
 */
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { targetName } from '@/core/i18n/lookup';
import { openVoiceSettings } from '@/platform/voice-settings';
import { Button, Card, Icon, LiveView, Text } from '@/ui';
import { radii, usePalette } from '@/ui/theme';

/** Neither the AI nor the phone has a voice for the partner: offers to get one, or to go on reading. */
export function VoiceMissingCard() {
  const { t } = useTranslation();
  const { colors } = usePalette();
  const [isCollapsed, setCollapsed] = useState(false);
  // Tells that the button was pressed, not that a voice has been installed.
  const [hasOpenedSettings, setOpenedSettings] = useState(false);
  // The name of the target language, filled into the texts of the card.
  const target = targetName(t);

  // Comes after all the hooks, because React needs the same ones on every draw, folded or not.
  if (isCollapsed) {
    return (
      <View accessible accessibilityRole="alert" style={[styles.pill, { backgroundColor: colors.warnBg }]}>
        <Icon name="warning" size={16} color={colors.warn} />
        <Text variant="caption" weight="semibold" tone="warn">
          {t('voiceMissing.collapsed')}
        </Text>
      </View>
    );
  }
  return (
    <Card tone="warn" padding={12} radius="lg" style={styles.card}>
      <LiveView accessible accessibilityRole="alert" style={styles.message}>
        <Icon name="warning" size={22} color={colors.warn} />
        <View style={styles.texts}>
          <Text variant="bodyS" weight="bold">
            {t('voiceMissing.title')}
          </Text>
          <Text variant="small" tone="soft">
            {t('voiceMissing.body', { target })}
          </Text>
          {hasOpenedSettings && (
            <Text variant="small" tone="soft">
              {t('voiceMissing.pathAndroid', { target })}
            </Text>
          )}
        </View>
      </LiveView>
      <View style={styles.buttons}>
        <Button
          size="xs"
          icon="speaker"
          label={t('voiceMissing.download')}
          style={styles.button}
          onPress={() => {
            // Set without waiting for the settings, so the description of the path is there when
            // the learner comes back, and also if they didn't open.
            setOpenedSettings(true);
            // Nothing here depends on the outcome, so the promise is dropped on purpose.
            void openVoiceSettings();
          }}
        />
        <Button
          size="xs"
          variant="light"
          label={t('voiceMissing.continue')}
          style={styles.button}
          onPress={() => setCollapsed(true)}
        />
      </View>
    </Card>
  );
}

const styles = StyleSheet.create({
  card: { gap: 10 },
  message: { flexDirection: 'row', gap: 12 },
  texts: { flex: 1, gap: 2 },
  buttons: { flexDirection: 'row', flexWrap: 'wrap', gap: 8 },
  button: { flexGrow: 1 },
  pill: {
    flexDirection: 'row',
    alignSelf: 'flex-start',
    alignItems: 'center',
    gap: 6,
    paddingHorizontal: 12,
    paddingVertical: 5,
    borderRadius: radii.pill,
  },
});
