/*
 * Tells whether the microphone is allowed and offers the way to allow it, if there is one to
 * offer. It holds no state: the permission comes from the parent, and so does the request behind
 * `onAllow`.
 */
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { canOpenAppSettings, openAppSettings } from '@/platform/links';
import type { MicPermission } from '@/sound/device.types';
import { Button, Card, Text } from '@/ui';
import { usePalette } from '@/ui/theme';

export function PermissionCard({ permission, onAllow }: { permission: MicPermission; onAllow: () => void }) {
  const { t } = useTranslation();
  const { levels } = usePalette();
  const isGranted = permission === 'granted';
  // Granted shows no button. Denied leads to the app's settings where these can be opened, and
  // falls back to the request where they can't. Any other state gets the request without the
  // explanation.
  return (
    <Card style={styles.card}>
      <View style={styles.line}>
        <Text weight="bold">{t('micCheck.permission.title')}</Text>
        <Text variant="bodyS" weight="semibold" style={{ color: levels[isGranted ? 'good' : 'bad'].fg }}>
          {t(`micCheck.permission.state.${permission}`)}
        </Text>
      </View>
      {permission === 'denied' && (
        <Text variant="small" tone="soft">
          {t('micCheck.permission.denied')}
        </Text>
      )}
      {permission === 'denied' && canOpenAppSettings ? (
        <Button size="md" label={t('micCheck.permission.openSettings')} onPress={() => void openAppSettings()} />
      ) : (
        !isGranted && <Button size="md" label={t('micCheck.permission.allow')} onPress={onAllow} />
      )}
    </Card>
  );
}

/**
 * With `flexWrap` the state moves below the title when large text or a long translation leaves no
 * room beside it.
 */
const styles = StyleSheet.create({
  card: { gap: 12 },
  line: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    justifyContent: 'space-between',
    columnGap: 12,
  },
});
