import { createContext, type ReactNode, use, useEffect, useEffectEvent, useRef, useState } from 'react';
import { type GestureResponderEvent, type StyleProp, View, type ViewStyle } from 'react-native';
import { Pressable } from '@/platform/pressable';
import { createFingers, type TouchedKey } from './fingers';

const FingersContext = createContext(createFingers());

type BrowserEvent = { type?: string };
const isMouse = ({ nativeEvent }: GestureResponderEvent) => (nativeEvent as BrowserEvent).type === 'mousedown';

/** Holds the keys, and takes the fingers for them: a key that took one itself would get all the others too. */
export function KeySurface({ style, children }: { style: StyleProp<ViewStyle>; children: ReactNode }) {
  const [fingers] = useState(createFingers);
  return (
    <View
      onStartShouldSetResponderCapture={(event) => !isMouse(event)}
      onTouchEnd={fingers.lift}
      onTouchCancel={fingers.cancel}
      style={style}
    >
      <FingersContext value={fingers}>{children}</FingersContext>
    </View>
  );
}

type KeyButtonProps = {
  label: string;
  onPress: () => void;
  disabled?: boolean;
  /** Pressing it takes it away. */
  isFleeting?: boolean;
  style?: StyleProp<ViewStyle>;
  children: (isDown: boolean) => ReactNode;
};

/** A key: a button for a screen reader, a mouse and a real keyboard, and one of many for the fingers. */
export function KeyButton({ label, onPress, disabled = false, isFleeting = false, style, children }: KeyButtonProps) {
  const fingers = use(FingersContext);
  const view = useRef<View>(null);
  const key = useRef<TouchedKey>(null);
  const [isHeld, setHeld] = useState(false);
  const press = useEffectEvent(() => {
    if (!disabled) onPress();
  });
  useEffect(() => {
    key.current = { view: view.current, press: () => press(), show: setHeld, isFleeting };
    return fingers.add(key.current);
  }, [fingers, isFleeting]);

  return (
    <Pressable
      ref={view}
      accessibilityRole="button"
      accessibilityLabel={label}
      disabled={disabled}
      onPress={() => onPress()}
      onTouchStart={(event) => key.current && fingers.land(event, key.current)}
      style={style}
    >
      {({ pressed }) => children(pressed || isHeld)}
    </Pressable>
  );
}
