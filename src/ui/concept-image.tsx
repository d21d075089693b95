/*
 * Shows a concept's picture cropped into a rounded square, or a globe icon on the same square when
 * there is no picture, so the layout around it keeps its size either way.
 */
import { Image } from 'expo-image';
import { StyleSheet, View } from 'react-native';
import { readAsOne } from '@/platform/accessibility/read-as-one';
import { Icon } from './icon';
import { radii, usePalette } from './theme';

type ConceptImageProps = {
  concept: string;
  /**
   * Missing, null and empty all lead to the placeholder, and the test id then ends in
   * "-placeholder".
   */
  uri?: string | null;
  /** What a screen reader says; without it the picture is decoration. */
  label?: string;
  size?: number;
};

/**
 * The uri doubles as the recycling key, so a reused list cell drops the old picture when its uri
 * changes. The globe takes a third of the box: 40 for the default 120.
 */
export function ConceptImage({ concept, uri, label, size = 120 }: ConceptImageProps) {
  const { colors } = usePalette();
  return (
    <View
      {...readAsOne(label)}
      accessibilityRole="image"
      testID={uri ? `concept-${concept}` : `concept-${concept}-placeholder`}
      style={[styles.box, { width: size, height: size, backgroundColor: colors.chip }]}
    >
      {uri ? (
        <Image source={{ uri }} recyclingKey={uri} contentFit="cover" transition={150} style={styles.picture} />
      ) : (
        <Icon name="globe" size={Math.round(size / 3)} color={colors.faint} />
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  box: { borderRadius: radii.lg, overflow: 'hidden', alignItems: 'center', justifyContent: 'center' },
  picture: { width: '100%', height: '100%' },
});
