import { View } from 'react-native';
import Svg, { Path } from 'react-native-svg';
import { readAsOne } from '@/platform/accessibility/read-as-one';
import { ICON_PATHS, type IconName } from './inside/icon-paths';

export type { IconName } from './inside/icon-paths';

type IconProps = {
  name: IconName;
  size?: number;
  color: string;
  /** In units of the 24-unit grid, so that lines grow with the icon. */
  strokeWidth?: number;
  /** What a screen reader says; without it the icon is decoration. */
  label?: string;
};

export function Icon({ name, size = 24, color, strokeWidth = 2, label }: IconProps) {
  const paint =
    name === 'play'
      ? { fill: color }
      : { stroke: color, strokeWidth, strokeLinecap: 'round' as const, strokeLinejoin: 'round' as const };
  return (
    <View {...readAsOne(label)} style={{ width: size, height: size }}>
      <Svg width={size} height={size} viewBox="0 0 24 24" fill="none">
        <Path d={ICON_PATHS[name]} {...paint} />
      </Svg>
    </View>
  );
}
