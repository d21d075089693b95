import { Animated, StyleSheet, View } from 'react-native';
import { usePalette } from '../theme';
import { usePulse } from './use-pulse';

type AvatarProps = { speaking?: boolean; size?: number };

/** Stands beside the partner's name. */
export function AvatarMini({ speaking = false, size = 32 }: AvatarProps) {
  const scale = usePulse(speaking, 1.25, 500);
  return (
    <Avatar size={size} box={size} haloColor="rgba(91,95,255,0.3)" scale={scale} gap={2}>
      <Bars heights={[6, 12, 8]} unit={size / 32} speaking={speaking} width={3} radius={2} silent={3} />
    </Avatar>
  );
}

/** The examiner. */
export function AvatarPulse({ speaking = false, size = 112 }: AvatarProps) {
  const scale = usePulse(speaking, 1.12, 600);
  return (
    <Avatar size={size} box={1.34 * size} haloColor="rgba(91,95,255,0.22)" scale={scale} gap={4}>
      <Bars heights={[22, 40, 56, 34, 48, 26]} unit={size / 112} speaking={speaking} width={5} radius={3} silent={8} />
    </Avatar>
  );
}

type FrameProps = {
  size: number;
  /** Side of the square that the halo fills. */
  box: number;
  haloColor: string;
  scale: Animated.Value;
  gap: number;
  children: React.ReactNode;
};

function Avatar({ size, box, haloColor, scale, gap, children }: FrameProps) {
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
  heights: readonly number[];
  unit: number;
  speaking: boolean;
  width: number;
  radius: number;
  silent: number;
};

function Bars({ heights, unit, speaking, width, radius, silent }: BarsProps) {
  const { colors } = usePalette();
  return heights.map((height) => (
    <View
      key={height}
      style={{
        width,
        height: speaking ? height * unit : silent,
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
