/*
 * Draws an open mouth from simple shapes in a space of 92 by 84 units. Later shapes cover earlier
 * ones, so the order counts: the mouth, the upper teeth, the lower teeth, and the tongue last. To
 * a screen reader it is one picture with one text.
 */
import { useTranslation } from 'react-i18next';
import { View } from 'react-native';
import Svg, { Ellipse, Rect } from 'react-native-svg';
import { readAsOne } from '@/platform/accessibility/read-as-one';

/**
 * In units of the drawing. Each tooth is 13 wide and the next begins 15 further on, which leaves
 * gaps of 2. The tongue reaches from 33 to 51, so it just overlaps the middle teeth, which end at
 * 34 above and begin at 50 below.
 */
const TEETH = [
  { x: 14, upper: { y: 10, height: 22 }, lower: { y: 52, height: 22 } },
  { x: 29, upper: { y: 10, height: 24 }, lower: { y: 50, height: 24 } },
  { x: 44, upper: { y: 10, height: 24 }, lower: { y: 50, height: 24 } },
  { x: 59, upper: { y: 10, height: 22 }, lower: { y: 52, height: 22 } },
];

/** The tip of the tongue between the teeth. A picture of flesh and teeth: it keeps its colours in the dark. */
export function MouthDiagram({ size = 92 }: { size?: number }) {
  const { t } = useTranslation();
  // The height follows the proportions of the `viewBox`: a size of 46 gives 42. Change both
  // together, or the picture no longer fills its box.
  return (
    <View {...readAsOne(t('ui.mouth'))} style={{ width: size }}>
      <Svg width={size} height={(size * 84) / 92} viewBox="0 0 92 84">
        <Rect x={2} y={4} width={88} height={76} rx={22} fill="#F2B8B5" />
        {TEETH.map(({ x, upper }) => (
          <Rect key={x} x={x} width={13} rx={4} fill="#FFFFFF" {...upper} />
        ))}
        {TEETH.map(({ x, lower }) => (
          <Rect key={x} x={x} width={13} rx={4} fill="#FFFFFF" {...lower} />
        ))}
        <Ellipse cx={46} cy={42} rx={26} ry={9} fill="#D9575F" />
      </Svg>
    </View>
  );
}
