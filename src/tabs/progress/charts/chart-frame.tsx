import { type ReactNode, useState } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import Svg from 'react-native-svg';
import { readAsOne } from '@/platform/accessibility/read-as-one';

type ChartFrameProps = {
  height: number;
  /** Without one the chart is decoration. */
  label?: string;
  style?: StyleProp<ViewStyle>;
  children: (width: number) => ReactNode;
};

/** Takes the width that there is, and lets its shapes be drawn once that is known. */
export function ChartFrame({ height, label, style, children }: ChartFrameProps) {
  const [width, setWidth] = useState(0);
  return (
    <View
      {...readAsOne(label)}
      accessibilityRole="image"
      onLayout={({ nativeEvent }) => setWidth(nativeEvent.layout.width)}
      style={[{ height }, style]}
    >
      {width > 0 && (
        <Svg width={width} height={height} style={styles.drawing}>
          {children(width)}
        </Svg>
      )}
    </View>
  );
}

// Out of the flow, or the drawing would keep its frame from getting narrower.
const styles = StyleSheet.create({ drawing: { position: 'absolute' } });
