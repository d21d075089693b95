import { Image } from 'expo-image';
import { type DimensionValue, StyleSheet, View } from 'react-native';
import { appConfig } from '@/core/app-config';
import { readAsOne } from '@/platform/accessibility/read-as-one';
import { radii, usePalette } from '@/ui/theme';

/** A picture's reference is a whole address, or a path on the gateway. */
export function examImageUri(image: string, base: string | null = appConfig.gatewayUrl): string {
  if (/^(https?|data|file):/i.test(image)) return image;
  return `${(base ?? '').replace(/\/+$/, '')}/${image.replace(/^\/+/, '')}`;
}

type ExamImageProps = {
  image: string;
  alt?: string | null;
  width?: DimensionValue;
  aspectRatio?: number;
  /** "cover" fills the box and crops the rest. A picture that the learner has to describe must stay whole. */
  fit?: 'contain' | 'cover';
};

export function ExamImage({ image, alt, width = '100%', aspectRatio = 4 / 3, fit = 'contain' }: ExamImageProps) {
  const { colors } = usePalette();
  return (
    <View
      {...readAsOne(alt ?? undefined)}
      accessibilityRole="image"
      style={[styles.box, { width, aspectRatio, backgroundColor: colors.chip }]}
    >
      <Image source={{ uri: examImageUri(image) }} contentFit={fit} transition={150} style={StyleSheet.absoluteFill} />
    </View>
  );
}

const styles = StyleSheet.create({ box: { borderRadius: radii.lg, overflow: 'hidden' } });
