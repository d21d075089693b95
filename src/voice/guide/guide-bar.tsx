/*
 * Draws one floating control at the top of the screen, chosen from the guide state and from
 * reports of texts that couldn't be played. While the guide speaks it offers to skip; otherwise it
 * shows a message, the offer to turn the voice off, or a button to replay the current screen's
 * guide. The messages and the offer share `useDismissal`, which takes them away after a set time.
 * Apart from the unheard text, which is kept here, presses and timers change state in the guide
 * voice, and the bar follows.
 */
import { useEffect, useEffectEvent, useState } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View, type ViewStyle } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { targetName } from '@/core/i18n/lookup';
import { Pressable } from '@/platform/pressable';
import { onUnheard, type Unheard } from '@/sound/player/unheard';
import { Icon, TapShield, Text } from '@/ui';
import { GUIDE_BAR_ROOM } from '@/ui/layout/screen';
import { useSideBarWidth } from '@/ui/layout/window-class';
import { radii, usePalette } from '@/ui/theme';
import { loadGuideAudio } from './guide-clips';
import type { GuideKey } from './guide-keys';
import { dismissOfferOff, dismissTurnedOff, skipGuide, speakGuide, turnOffGuide } from './guide-voice';
import { useGuideState } from './use-guide';

const TURNED_OFF_MS = 5000;
const OFFER_OFF_MS = 8000;
const UNHEARD_MS = 5000;

const TOP = 4;
const SIDE = 16;
/**
 * Leaves the same 4 units above and below the control within the room set aside for the bar.
 */
const CONTROL_HEIGHT = GUIDE_BAR_ROOM - 2 * TOP;

/** The one control of the guide voice, floating over every screen. It also says why a text stayed silent. */
export function GuideBar() {
  const { t, i18n } = useTranslation();
  const insets = useSafeAreaInsets();
  const sideBarWidth = useSideBarWidth();
  const { speaking, screen, turnedOff, offerOff } = useGuideState();
  const [unheard, setUnheard] = useState<Unheard | null>(null);
  useEffect(() => onUnheard(setUnheard), []);

  // biome-ignore lint/correctness/useExhaustiveDependencies: each interface language has recordings of its own.
  useEffect(() => {
    void loadGuideAudio(true);
  }, [i18n.language]);
  // The times run from when a state is set, not from when it is seen: a note hidden behind speech
  // can run out unseen.
  useDismissal(turnedOff, dismissTurnedOff, TURNED_OFF_MS);
  useDismissal(offerOff, dismissOfferOff, OFFER_OFF_MS);
  useDismissal(unheard, () => setUnheard(null), UNHEARD_MS);
  const unheardText =
    unheard &&
    (unheard.lacksVoice
      ? t('voiceMissing.unheard', { target: targetName(t, unheard.language) })
      : t('vocabProgress.sizeTest.silent'));

  // The first that applies wins, so speech hides a message and a message hides the replay button.
  // The shield matters for a double tap: replay swaps the button just pressed for the skip pill,
  // and the second tap must not skip.
  const element =
    (speaking && (
      <TapShield>
        <SkipPill />
      </TapShield>
    )) ||
    (unheardText && <Note text={unheardText} />) ||
    (turnedOff && <Note text={t('guideVoice.turnedOff')} onPress={dismissTurnedOff} />) ||
    (offerOff && <TurnOffOffer />) ||
    (screen && <ReplayButton screen={screen} />);
  if (!element) return null;
  // The layer spans the width beside the side bar, but 'box-none' lets touches around the control
  // reach the screen below.
  return (
    <View pointerEvents="box-none" style={[styles.layer, { top: insets.top + TOP, start: SIDE + sideBarWidth }]}>
      {element}
    </View>
  );
}

/** Another `shown` has the whole time again. */
function useDismissal(shown: unknown, dismiss: () => void, afterMs: number) {
  // Calls the latest `dismiss` without being a dependency; otherwise the new arrow function on
  // each render would restart the time.
  const end = useEffectEvent(dismiss);
  // `shown` is compared by identity: a new `Unheard` object with the same contents clears the old
  // timer and starts another 5 seconds, while a redraw with the same one doesn't.
  useEffect(() => {
    if (!shown) return;
    const timer = setTimeout(() => end(), afterMs);
    return () => clearTimeout(timer);
  }, [shown, afterMs]);
}

/**
 * The shadow appends its opacity to a six-digit colour: '#000000' and '1F' give '#0000001F', which
 * is 31 of 255 or about 12%. An `ink` in another format would break it.
 */
function usePill({ floats }: { floats: boolean }): ViewStyle {
  const { name, colors } = usePalette();
  return {
    backgroundColor: colors.surface,
    borderColor: colors.line,
    borderWidth: 1,
    borderRadius: radii.pill,
    ...(floats && { boxShadow: `0 3px 10px ${name === 'dark' ? '#000000' : colors.ink}1F` }),
  };
}

/**
 * The screen reader's label says more than the visible word, and 'polite' lets the reader finish
 * before it announces the pill.
 */
function SkipPill() {
  const { t } = useTranslation();
  const { colors } = usePalette();
  const pill = usePill({ floats: true });
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={t('guideVoice.skipA11y')}
      aria-live="polite"
      hitSlop={8}
      onPress={skipGuide}
      style={({ pressed }) => [
        pill,
        styles.skip,
        { backgroundColor: colors.primary, borderColor: colors.primary, opacity: pressed ? 0.75 : 1 },
      ]}
    >
      <Icon name="speaker" size={16} color={colors.onPrimary} />
      <Text variant="caption" weight="semibold" tone="onPrimary">
        {t('guideVoice.skip')}
      </Text>
    </Pressable>
  );
}

/** Without `onPress`, touches reach what lies below: not every screen leaves room for it. */
function Note({ text, onPress }: { text: string; onPress?: () => void }) {
  const pill = usePill({ floats: true });
  return (
    <Pressable
      accessibilityRole="alert"
      pointerEvents={onPress ? 'auto' : 'none'}
      onPress={onPress}
      style={[pill, styles.note]}
    >
      <Text variant="caption" tone="soft">
        {text}
      </Text>
    </Pressable>
  );
}

function TurnOffOffer() {
  const { t } = useTranslation();
  const { colors } = usePalette();
  const pill = usePill({ floats: true });
  return (
    <View accessibilityRole="alert" style={[pill, styles.offer]}>
      <Text variant="caption" tone="soft" style={styles.question}>
        {t('guideVoice.offerOff')}
      </Text>
      <Pressable accessibilityRole="button" hitSlop={6} onPress={turnOffGuide} style={styles.turnOff}>
        <Text variant="caption" weight="semibold" tone="primary">
          {t('guideVoice.turnOff')}
        </Text>
      </Pressable>
      <Pressable
        accessibilityRole="button"
        accessibilityLabel={t('guideVoice.dismiss')}
        hitSlop={6}
        onPress={dismissOfferOff}
        style={styles.close}
      >
        <Icon name="close" size={14} color={colors.muted} />
      </Pressable>
    </View>
  );
}

function ReplayButton({ screen }: { screen: GuideKey }) {
  const { t } = useTranslation();
  const { colors } = usePalette();
  const pill = usePill({ floats: false });
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={t('guideVoice.replay')}
      hitSlop={8}
      onPress={() => void speakGuide(screen, { force: true })}
      style={({ pressed }) => [pill, styles.replay, pressed && { opacity: 0.6 }]}
    >
      <Icon name="speaker" size={16} color={colors.primaryInk} />
    </Pressable>
  );
}

/**
 * `start` is missing from `layer` because it depends on the side bar; `question` may shrink, so a
 * long text wraps and leaves room for the two buttons beside it.
 */
const styles = StyleSheet.create({
  layer: { position: 'absolute', end: SIDE, alignItems: 'center' },
  skip: {
    height: CONTROL_HEIGHT,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 6,
    paddingStart: 10,
    paddingEnd: 14,
  },
  note: { maxWidth: 360, paddingHorizontal: 14, paddingVertical: 8 },
  offer: {
    maxWidth: 360,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 4,
    paddingStart: 14,
    paddingEnd: 4,
    paddingVertical: 4,
  },
  question: { flexShrink: 1 },
  turnOff: { paddingHorizontal: 10, paddingVertical: 6 },
  close: { padding: 6 },
  replay: { width: CONTROL_HEIGHT, height: CONTROL_HEIGHT, alignItems: 'center', justifyContent: 'center' },
});
