/*
 * Asks for the microphone during the onboarding. A grant and "Later" both go on from this step; a
 * denial keeps the learner here with a banner and, where the app can open its settings, turns the
 * main button into the way there. The system's answer may come after the learner has moved on, so
 * it is checked against `hasLeft` and `isStillHere` before it has an effect.
 */
import { useRef, useState } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { canOpenAppSettings, openAppSettings } from '@/platform/links';
import { services } from '@/services';
import { Banner, Button, Card, Icon, Screen, Text } from '@/ui';
import { useIsLowWindow } from '@/ui/layout/window-class';
import { usePalette } from '@/ui/theme';
import { useGuide } from '@/voice/guide/use-guide';
import { useMicAllowed } from '@/voice/recording/use-mic-allowed';
import { useStillHere } from '../navigation/still-here';
import { OnboardingHeader } from './onboarding-header';
import { useContinue } from './use-continue';

/**
 * Diameters from the outside in. The order matters: later discs are drawn over earlier ones, each
 * index picks its fill in `MicPicture`, and the first size sets the height of the picture.
 */
const DISCS = [220, 156, 96];
/** On a short screen the title must stay in view below them. */
const LOW_DISCS = [132, 104, 76];

export function MicScreen() {
  const { t } = useTranslation();
  useGuide('mic');
  const isStillHere = useStillHere();
  const { continueFrom } = useContinue();
  const [isDenied, setDenied] = useState(false);
  const [isBusy, setBusy] = useState(false);
  // When the permission turns out to be granted after a denial, the banner goes and the button to
  // allow it returns. The learner isn't moved on by this and still has to press.
  useMicAllowed(isDenied, () => setDenied(false));
  // "Later" while the system still asks: its answer then changes nothing.
  const hasLeft = useRef(false);

  const leave = () => {
    hasLeft.current = true;
    continueFrom('mic');
  };
  const allow = async () => {
    // The learner can come back to this screen after "Later". Without the reset, the old flag
    // would swallow the answer to the new request.
    hasLeft.current = false;
    setBusy(true);
    // A request that throws counts as a denial, so `permission` always has a value and the learner
    // sees the banner.
    const permission = await services.mic.request().catch(() => 'denied' as const);
    // Done before the check below, or the button would stay disabled for a learner who left
    // meanwhile and then returns.
    setBusy(false);
    // The flag covers a press on "Later"; `isStillHere` covers other ways of leaving, such as the
    // back button in the header.
    if (hasLeft.current || !isStillHere()) return;
    if (permission === 'granted') continueFrom('mic');
    else setDenied(true);
  };

  return (
    <Screen
      footer={
        <>
          {isDenied && canOpenAppSettings ? (
            <Button label={t('onboarding.mic.openSettings')} onPress={() => void openAppSettings()} />
          ) : (
            <Button label={t('onboarding.mic.allow')} disabled={isBusy} onPress={() => void allow()} />
          )}
          <Button variant="text" label={t('onboarding.mic.later')} onPress={leave} />
        </>
      }
    >
      <OnboardingHeader step="mic" />
      <MicPicture />
      <Text variant="title" accessibilityRole="header" style={styles.centred}>
        {t('onboarding.mic.title')}
      </Text>
      <Text tone="muted" style={styles.centred}>
        {t('onboarding.mic.body')}
      </Text>
      {isDenied ? (
        <Banner variant="warn" title={t('onboarding.mic.deniedTitle')} message={t('onboarding.mic.deniedMessage')} />
      ) : (
        <HeadphonesHint />
      )}
    </Screen>
  );
}

/**
 * The discs are positioned absolutely in a centred box, so they share one centre and add nothing
 * to its height, which is set from the largest: 132 in a low window, else 220. The icon comes last
 * and so lies on top.
 */
function MicPicture() {
  const { colors } = usePalette();
  const fills = [colors.primarySoft, colors.primaryHalo, colors.primary];
  const discs = useIsLowWindow() ? LOW_DISCS : DISCS;
  return (
    <View aria-hidden style={[styles.picture, { height: discs[0] }]}>
      {discs.map((size, index) => (
        <View
          key={size}
          style={[styles.disc, { width: size, height: size, borderRadius: size / 2, backgroundColor: fills[index] }]}
        />
      ))}
      <Icon name="mic" size={40} color={colors.onPrimary} />
    </View>
  );
}

function HeadphonesHint() {
  const { t } = useTranslation();
  const { colors } = usePalette();
  return (
    <Card style={styles.hint}>
      <Icon name="headphones" color={colors.primary} />
      <Text variant="small" style={styles.hintText}>
        {t('onboarding.mic.hint')}
      </Text>
    </Card>
  );
}

const styles = StyleSheet.create({
  centred: { textAlign: 'center' },
  picture: { alignItems: 'center', justifyContent: 'center' },
  disc: { position: 'absolute' },
  hint: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  hintText: { flex: 1 },
});
