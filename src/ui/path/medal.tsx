/*
 * Draws a round badge with a star when something is done and a flag before that. It is hidden from
 * screen readers, so a text beside it has to say which of the two holds.
 */
import { StyleSheet, View } from 'react-native';
import Svg, { Path } from 'react-native-svg';
import { Icon } from '../icon';
import { usePalette } from '../theme';

/**
 * The points lie on a grid of 24 by 24, which the `viewBox` has to match.
 */
const STAR = 'M12 3L14.7 8.6L20.8 9.4L16.3 13.6L17.4 19.7L12 16.8L6.6 19.7L7.7 13.6L3.2 9.4L9.3 8.6Z';

export function Medal({ done }: { done: boolean }) {
  const { colors, skills } = usePalette();
  return (
    <View aria-hidden style={[styles.medal, { backgroundColor: done ? skills.solid.bg : colors.primarySoft }]}>
      {done ? (
        <Svg width={34} height={34} viewBox="0 0 24 24">
          <Path d={STAR} fill={skills.solid.fg} />
        </Svg>
      ) : (
        <Icon name="flag" size={30} color={colors.primaryInk} />
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  medal: {
    width: 72,
    height: 72,
    alignItems: 'center',
    justifyContent: 'center',
    alignSelf: 'center',
    borderRadius: 36,
  },
});
