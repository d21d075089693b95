/*
 * Draws a round avatar that shows whether its speaker is talking, in a small and a large form.
 * Both forms hand `speaking` to a pulse, which scales the halo, and to the bars, which stand at
 * their own heights or at one short height in silence.
 */
import type { ReactNode } from 'react';
import { Animated, StyleSheet, View } from 'react-native';
import { usePulse } from '../inside/use-pulse';
import { usePalette } from '../theme';

type SpeakerProps = { speaking?: boolean; size?: number };

/** Stands beside the partner's name. */
export function AvatarMini({ speaking = false, size = 32 }: SpeakerProps) {
  const scale = usePulse(speaking, 1.25, 500);
  // The halo's box is as large as the disc, so the halo shows around it only while its scale is
  // above 1.
  return (
    <Avatar size={size} box={size} haloColor="rgba(91,95,255,0.3)" scale={scale} gap={2}>
      <Bars heights={[6, 12, 8]} scale={size / 32} speaking={speaking} width={3} radius={2} silentHeight={3} />
    </Avatar>
  );
}

/** The examiner. */
export function AvatarPulse({ speaking = false, size = 112 }: SpeakerProps) {
  const scale = usePulse(speaking, 1.12, 600);
  // At the usual size the box is 1.34 * 112, about 150, so the halo stands out by about 19 on each
  // side even at a scale of 1.
  return (
    <Avatar size={size} box={1.34 * size} haloColor="rgba(91,95,255,0.22)" scale={scale} gap={4}>
      <Bars
        heights={[22, 40, 56, 34, 48, 26]}
        scale={size / 112}
        speaking={speaking}
        width={5}
        radius={3}
        silentHeight={8}
      />
    </Avatar>
  );
}

type AvatarProps = {
  size: number;
  /** Side of the square that the halo fills. */
  box: number;
  haloColor: string;
  scale: Animated.Value;
  /** Between the bars. */
  gap: number;
  children: ReactNode;
};

/**
 * The halo comes first and is positioned absolutely, so the disc lies over it and stays centred.
 * The pulse is a transform and leaves the layout alone: the neighbours don't move when the halo
 * grows past its box.
 */
function Avatar({ size, box, haloColor, scale, gap, children }: AvatarProps) {
  const { colors } = usePalette();
  return (
    <View aria-hidden style={[styles.centred, { width: box, height: box }]}>
      <Animated.View
        style={[
          styles.halo,
          { width: box, height: box, borderRadius: box / 2, backgroundColor: haloColor, transform: [{ scale }] },
        ]}
      />
      <View
        style={[
          styles.centred,
          styles.disc,
          { width: size, height: size, borderRadius: size / 2, gap, backgroundColor: colors.primary },
        ]}
      >
        {children}
      </View>
    </View>
  );
}

type BarsProps = {
  /** While the partner speaks, in an avatar of the usual size. */
  heights: readonly number[];
  /**
   * The avatar's size divided by the usual one. A small avatar of 48 has 1.5, which makes its bars
   * 9, 18 and 12 high. The width, the radius and the silent height stay as given.
   */
  scale: number;
  speaking: boolean;
  width: number;
  radius: number;
  silentHeight: number;
};

function Bars({ heights, scale, speaking, width, radius, silentHeight }: BarsProps) {
  const { colors } = usePalette();
  // The heights double as keys, so a list must not hold the same height twice.
  return heights.map((height) => (
    <View
      key={height}
      style={{
        width,
        height: speaking ? height * scale : silentHeight,
        borderRadius: radius,
        backgroundColor: colors.onPrimary,
      }}
    />
  ));
}

const styles = StyleSheet.create({
  centred: { alignItems: 'center', justifyContent: 'center' },
  halo: { position: 'absolute' },
  disc: { flexDirection: 'row' },
});
