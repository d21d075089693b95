/*
 * Draws the bar for speaking: texts first, then the wave, then a control at the end. VoiceShell
 * places whatever the caller passes as wave and children, while the disc, the wave and the pulse
 * are separate pieces to fill those places. Nothing here records or handles a press: levels and
 * texts come in as props, and the only state is the animation values of the pulse.
 */
import { type ReactNode, useEffect, useState } from 'react';
import { Animated, StyleSheet, View, type ViewStyle } from 'react-native';
import { USE_NATIVE_DRIVER } from '@/platform/display/native-animation';
import { useReducedMotion } from '@/platform/display/reduced-motion';
import { Icon, LiveView, Text, usePageFollows } from '@/ui';
import type { IconName } from '@/ui/icon';
import { radii, usePalette } from '@/ui/theme';
import { waveHeights } from './voice-wave';

export type VoiceSurface = 'light' | 'dark';

/** The size of the microphone control in every bar. */
export const MIC_SIZE = 48;

const WAVE_COUNT = 12;
/**
 * How far a ring grows beyond its own size: from 48 to 48 * 1.7, about 82, before it starts again.
 */
const RING_SCALE = 0.7;
const RING_MS = 2200;
const SECOND_RING_MS = 500;

/** Surrounds the card that holds the prompt while the microphone is open. */
export const micGlow = (on: boolean, colour: string): ViewStyle | undefined =>
  on ? { borderWidth: 2, borderColor: colour } : undefined;

/**
 * An absent or empty `sub` or `clock` takes no room. The clock stays outside LiveView and is
 * hidden from screen readers, so its ticking isn't read out.
 */
type VoiceShellProps = {
  surface?: VoiceSurface;
  label: string;
  sub?: string;
  clock?: string;
  /** Shown while the microphone is open. */
  wave?: ReactNode;
  /** The control at the end of the bar. */
  children: ReactNode;
};

export function VoiceShell({ surface = 'light', label, sub, clock, wave, children }: VoiceShellProps) {
  const { colors } = usePalette();
  const isDark = surface === 'dark';
  // Called on every render, with or without a wave, since React needs its hooks in the same order;
  // only the argument changes.
  usePageFollows(Boolean(wave));
  return (
    <View
      style={[
        styles.shell,
        isDark ? styles.dark : { backgroundColor: colors.surface, borderWidth: 1, borderColor: colors.line },
      ]}
    >
      <View style={styles.texts}>
        <LiveView style={styles.live}>
          <Text variant="bodyS" weight="semibold" tone={isDark ? 'onDark' : 'ink'}>
            {label}
          </Text>
          {sub ? (
            <Text variant="micro" tone={isDark ? 'onDarkMuted' : 'muted'}>
              {sub}
            </Text>
          ) : null}
        </LiveView>
        {clock ? (
          <Text variant="micro" tone={isDark ? 'onDarkMuted' : 'muted'} aria-hidden>
            {clock}
          </Text>
        ) : null}
      </View>
      {wave}
      <View style={styles.control}>{children}</View>
    </View>
  );
}

type VoiceDiscProps = { icon: IconName; bg: string; fg?: string };

/**
 * Has the size of the microphone control but takes no presses itself, so whatever surrounds it
 * must do that.
 */
export function VoiceDisc({ icon, bg, fg }: VoiceDiscProps) {
  const { colors } = usePalette();
  return (
    <View style={[styles.disc, { backgroundColor: bg }]}>
      <Icon name={icon} size={22} color={fg ?? colors.onPrimary} />
    </View>
  );
}

type VoiceWaveProps = { levels: readonly number[]; surface: VoiceSurface; heard?: boolean };

export function VoiceWave({ levels, surface, heard = true }: VoiceWaveProps) {
  const { colors } = usePalette();
  const [onDark, onLight] = heard ? ['#FF8A75', colors.record] : [colors.primaryBar, colors.primary];
  const backgroundColor = surface === 'dark' ? onDark : onLight;
  // Levels run from 0 to 1: 0 gives a bar of 4, 0.5 one of 16 and 1 one of 28, which fits the
  // wave's height of 30. There are 12 bars even before the first level, so the bar's width doesn't
  // jump.
  const bars = waveHeights(levels, WAVE_COUNT, 4, 28);
  return (
    <View style={styles.wave} aria-hidden>
      {bars.map((height, place) => (
        // biome-ignore lint/suspicious/noArrayIndexKey: a bar is its place; only its height changes.
        <View key={place} style={[styles.bar, { height, backgroundColor }]} />
      ))}
    </View>
  );
}

/** Draws the eye to its content while the app waits for the learner to speak. */
export function VoicePulse({ children }: { children: ReactNode }) {
  const isStill = useReducedMotion();
  // Made once in the state's initializer, so that a new render doesn't replace values that are in
  // motion.
  const [pop] = useState(() => new Animated.Value(0.9));
  const [rings] = useState(() => [new Animated.Value(0), new Animated.Value(0)] as const);

  useEffect(() => {
    // When reduced motion is switched on midway, the cleanup of the previous run has already
    // stopped the motion; this puts the content back to full size.
    if (isStill) return pop.setValue(1);
    const run = (value: Animated.Value, toValue: number, duration: number) =>
      Animated.timing(value, { toValue, duration, useNativeDriver: USE_NATIVE_DRIVER });
    pop.setValue(0.9);
    // The content pops once, within 340 ms, while the rings go round until they are stopped. The
    // second ring's delay stands outside its loop: inside, it would come again in each round and
    // the rings would drift apart.
    const motion = Animated.parallel([
      Animated.sequence([run(pop, 1.14, 160), run(pop, 1, 180)]),
      Animated.loop(run(rings[0], 1, RING_MS)),
      Animated.sequence([Animated.delay(SECOND_RING_MS), Animated.loop(run(rings[1], 1, RING_MS))]),
    ]);
    motion.start();
    // The loops have no end of their own, so leaving the screen must stop them.
    return () => motion.stop();
  }, [isStill, pop, rings]);

  return (
    <View style={styles.pulse}>
      {isStill ? null : rings.map((ring, place) => <Ring key={place === 0 ? 'first' : 'second'} progress={ring} />)}
      <Animated.View style={{ transform: [{ scale: pop }] }}>{children}</Animated.View>
    </View>
  );
}

/**
 * One value drives both: halfway, the ring has an opacity of 0.4 and a scale of 1.35. Opacity and
 * transform are also what the native driver can animate, unlike width or height.
 */
function Ring({ progress }: { progress: Animated.Value }) {
  const { colors } = usePalette();
  const opacity = progress.interpolate({ inputRange: [0, 1], outputRange: [0.8, 0] });
  const scale = progress.interpolate({ inputRange: [0, 1], outputRange: [1, 1 + RING_SCALE] });
  return <Animated.View style={[styles.ring, { borderColor: colors.primaryBar, opacity, transform: [{ scale }] }]} />;
}

/**
 * The control's 48 and the padding of 8 above and below make up the shell's least height of 64.
 */
const styles = StyleSheet.create({
  shell: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 10,
    minHeight: 64,
    paddingStart: 16,
    paddingEnd: 8,
    paddingVertical: 8,
    borderRadius: radii['3xl'],
  },
  dark: { backgroundColor: 'rgba(255,255,255,0.08)' },
  texts: { flex: 1, gap: 1 },
  live: { gap: 1 },
  // The bar stands at the foot of the page and grows upward: so the control stays under the finger.
  control: { alignSelf: 'flex-end' },
  disc: {
    width: MIC_SIZE,
    height: MIC_SIZE,
    borderRadius: MIC_SIZE / 2,
    alignItems: 'center',
    justifyContent: 'center',
  },
  wave: { flexDirection: 'row', alignItems: 'center', gap: 2, height: 30 },
  bar: { width: 3, borderRadius: 2 },
  pulse: { width: MIC_SIZE, height: MIC_SIZE, alignItems: 'center', justifyContent: 'center' },
  ring: {
    position: 'absolute',
    width: MIC_SIZE,
    height: MIC_SIZE,
    borderRadius: MIC_SIZE / 2,
    borderWidth: 2,
    pointerEvents: 'none',
  },
});
