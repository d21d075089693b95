/*
 * Draws what the update status asks for: nothing, a screen that covers everything during the
 * start, or a small toast at the top. The choice hangs on `view.kind` alone, which the status
 * brings ready-made, so no state is kept here. Taps go back through the callbacks of the same
 * status: skipping from the startup screen, putting off or reloading from the toast. Both displays
 * turn the raw progress into a whole percentage in the same way before they translate it.
 */
import { Image } from 'expo-image';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import splashIcon from '@/assets/splash-icon.png';
import { clamp } from '@/core/numbers';
import { Button, Card, ProgressBar, Text } from '@/ui';
import { usePalette } from '@/ui/theme';
import type { OtaStatus } from './use-ota-auto-update';

/**
 * Progress is a fraction and is held to 0 to 1 before rounding: 0.426 gives 43, and 1.2 gives 100.
 */
const percentOf = (progress: number) => Math.round(clamp(progress, 0, 1) * 100);

/**
 * The percentage is translated once and used twice, as the label of the bar and as the visible
 * text, so the two can't differ. The skip button keeps 24 points above the bottom inset.
 */
function StartupScreen({ progress, onSkip }: { progress: number; onSkip: () => void }) {
  const { t } = useTranslation();
  const { colors } = usePalette();
  const insets = useSafeAreaInsets();
  const percent = t('gate.ota.percent', { n: percentOf(progress) });
  return (
    <View testID="ota-startup" style={[StyleSheet.absoluteFill, { backgroundColor: colors.canvas }]}>
      <View style={styles.centre}>
        <Image aria-hidden source={splashIcon} style={styles.logo} />
        <Text variant="lead" accessibilityRole="header">
          {t('gate.ota.startup.title')}
        </Text>
        <View style={styles.progress}>
          <ProgressBar value={progress} label={percent} />
          <Text variant="caption" tone="muted" style={styles.digits}>
            {percent}
          </Text>
        </View>
        <Text tone="muted" style={styles.body}>
          {t('gate.ota.startup.body')}
        </Text>
      </View>
      <View style={[styles.foot, { bottom: insets.bottom + 24 }]}>
        <Button variant="text" size="sm" label={t('gate.ota.startup.skip')} onPress={onSkip} />
      </View>
    </View>
  );
}

/**
 * The outer view is "box-none", so touches beside the card still reach the screen below it.
 */
function Toast({ ota: { view, later, reloadNow } }: { ota: OtaStatus }) {
  const { t } = useTranslation();
  const insets = useSafeAreaInsets();
  // Besides drawing nothing for the other kinds, this narrows the type, so `urgent` and `progress`
  // can be read below. It stands after the hooks, which must run in every render.
  if (view.kind !== 'downloading' && view.kind !== 'ready') return null;

  // An urgent update gets other texts and no "later" button: otaView shows an urgent one that is
  // ready even after it was dismissed.
  const { urgent } = view;
  return (
    <View testID="ota-toast" pointerEvents="box-none" style={[styles.toast, { top: insets.top + 8 }]}>
      <Card aria-live="polite" style={styles.card}>
        {view.kind === 'downloading' ? (
          <>
            <Text variant="small">
              {t(urgent ? 'gate.ota.downloadingFix' : 'gate.ota.downloading', {
                percent: t('gate.ota.percent', { n: percentOf(view.progress) }),
              })}
            </Text>
            <ProgressBar value={view.progress} height={4} />
          </>
        ) : (
          <>
            <Text variant="small">{t(urgent ? 'gate.otaFix.message' : 'gate.ota.ready')}</Text>
            <View style={styles.buttons}>
              {!urgent && (
                <Button variant="text" size="xs" fullWidth={false} label={t('gate.ota.later')} onPress={later} />
              )}
              <Button
                size="xs"
                fullWidth={false}
                label={t(urgent ? 'gate.otaFix.reload' : 'gate.ota.reloadNow')}
                onPress={reloadNow}
              />
            </View>
          </>
        )}
      </Card>
    </View>
  );
}

export function OtaOverlay({ ota }: { ota: OtaStatus }) {
  if (ota.view.kind === 'none') return null;
  if (ota.view.kind === 'startup') return <StartupScreen progress={ota.view.progress} onSkip={ota.skipStartup} />;
  return <Toast ota={ota} />;
}

/**
 * Tabular digits share one width, so the percentage doesn't shift sideways while it counts.
 */
const styles = StyleSheet.create({
  centre: { flex: 1, alignItems: 'center', justifyContent: 'center', gap: 16, paddingHorizontal: 20 },
  logo: { width: 76, height: 76 },
  progress: { width: '100%', maxWidth: 280, alignItems: 'center', gap: 6 },
  digits: { fontVariant: ['tabular-nums'] },
  body: { textAlign: 'center' },
  foot: { position: 'absolute', left: 0, right: 0 },
  toast: { position: 'absolute', left: 16, right: 16 },
  card: { gap: 8 },
  buttons: { flexDirection: 'row', justifyContent: 'flex-end', gap: 8 },
});
