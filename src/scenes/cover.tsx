import { Image } from 'expo-image';
import type { ReactNode } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { readAsOne } from '@/platform/accessibility/read-as-one';
import { COMIC_ASPECT } from '@/ui/comic-aspect';
import { usePalette } from '@/ui/theme';

type CoverProps = {
  uri: string | null;
  /** What a screen reader says; without it the picture is decoration. */
  label?: string;
  /** Stands in the frame of a film without a picture. */
  fallback?: ReactNode;
  style?: StyleProp<ViewStyle>;
};

export function Cover({ uri, label, fallback, style }: CoverProps) {
  const { colors } = usePalette();
  return (
    <View {...readAsOne(label)} style={[styles.frame, { backgroundColor: colors.chip }, style]}>
      {uri ? (
        <Image
          source={{ uri }}
          accessibilityLabel=""
          contentFit="cover"
          transition={150}
          style={StyleSheet.absoluteFill}
        />
      ) : (
        fallback
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  frame: { aspectRatio: COMIC_ASPECT, overflow: 'hidden', alignItems: 'center', justifyContent: 'center' },
});
