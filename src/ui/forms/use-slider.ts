import { useRef, useState } from 'react';
import { type GestureResponderEvent, I18nManager, type ViewProps } from 'react-native';

const DIRECTIONS = new Map([
  ['ArrowUp', 1],
  ['ArrowRight', 1],
  ['ArrowDown', -1],
  ['ArrowLeft', -1],
]);

type KeyEvent = { nativeEvent: { key: string }; preventDefault: () => void };

type SliderOptions<Value> = {
  value: Value;
  /** The fraction counts from the rail's start, and leaves 0 to 1 when the finger leaves the rail. */
  valueAt: (fraction: number) => Value;
  /** Between each end of the view and the rail. */
  margin?: number;
  /** With null when the touch was taken away. */
  onDrag: (value: Value | null) => void;
  onRelease: (value: Value) => void;
  /** The direction is 1 or -1. */
  onStep: (direction: number) => void;
};

/** The props that make a view a slider: for a finger, a screen reader and, in a browser, the arrow keys. */
export function useSlider<Value>({ value, valueAt, margin = 0, onDrag, onRelease, onStep }: SliderOptions<Value>) {
  const [width, setWidth] = useState(0);
  const left = useRef(0);

  function touched({ nativeEvent }: GestureResponderEvent): Value {
    const length = width - 2 * margin;
    if (length <= 0) return value;
    const fromLeft = (nativeEvent.pageX - left.current - margin) / length;
    return valueAt(I18nManager.isRTL ? 1 - fromLeft : fromLeft);
  }

  function onKeyDown(event: KeyEvent) {
    const direction = DIRECTIONS.get(event.nativeEvent.key);
    if (direction === undefined) return;
    event.preventDefault();
    onStep(direction);
  }

  const props: ViewProps = {
    accessible: true,
    tabIndex: 0,
    accessibilityRole: 'adjustable',
    accessibilityActions: [{ name: 'increment' }, { name: 'decrement' }],
    onAccessibilityAction: ({ nativeEvent }) => onStep(nativeEvent.actionName === 'increment' ? 1 : -1),
    onLayout: ({ nativeEvent }) => setWidth(nativeEvent.layout.width),
    onStartShouldSetResponder: () => true,
    onMoveShouldSetResponder: () => true,
    onResponderTerminationRequest: () => false,
    onResponderGrant(event) {
      // Later positions count from what the finger is over, which needn't be this view.
      left.current = event.nativeEvent.pageX - event.nativeEvent.locationX;
      onDrag(touched(event));
      // On Android this keeps the page's scroll view from taking a finger that drifts up or down.
      return true;
    },
    onResponderMove: (event) => onDrag(touched(event)),
    onResponderRelease: (event) => onRelease(touched(event)),
    onResponderTerminate: () => onDrag(null),
  };
  return { ...props, onKeyDown };
}
