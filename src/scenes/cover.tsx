/*
 * Shows a film's picture in the comic aspect ratio, or a film icon when there is no address for
 * one. The chip colour behind it fills the frame until the picture has faded in.
 */
import { Image } from 'expo-image';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { readAsOne } from '@/platform/accessibility/read-as-one';
import { Icon } from '@/ui';
import { COMIC_ASPECT } from '@/ui/comic-aspect';
import { usePalette } from '@/ui/theme';

type CoverProps = {
  uri: string | null;
  /** What a screen reader says; without it the picture is decoration. */
  label?: string;
  style?: StyleProp<ViewStyle>;
};

export function Cover({ uri, label, style }: CoverProps) {
  const { colors } = usePalette();
  // The caller's style comes last and so wins; callers in the lists use it to set a width, from
  // which the aspect ratio gives the height.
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
        <Icon name="film" size={28} color={colors.muted} />
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  frame: { aspectRatio: COMIC_ASPECT, overflow: 'hidden', alignItems: 'center', justifyContent: 'center' },
});
