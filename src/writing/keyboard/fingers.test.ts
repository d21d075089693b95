import type { GestureResponderEvent, View } from 'react-native';
import { createFingers, type TouchedKey } from './fingers';

const KEYS = [...'nei5'];

// "+n" comes down on the n, "-n" lifts from it, "!" is a scroll, and "?" a lift that nobody is told of.
it.each([
  ['thumbs that take turns before they lift', '+n +e -n +i -e +5 -i -5', 'nei5'],
  ['a thumb that rests while the other types', '+n +e -e +i -i -n', 'nei'],
  ['one finger', '+n -n +n -n', 'nn'],
  ['a scroll that begins on a key', '+n -n +e !', 'n'],
  ['a lift that was lost', '+n ? +e -e', 'e'],
  ['a finger beside the keys', '+n +x -x -n', 'n'],
])('types for %s', (_, gesture, typed) => {
  let text = '';
  const fingers = createFingers();
  const keys = KEYS.map((label, place): TouchedKey => {
    const measure: View['measure'] = (tell) => tell(0, 0, 40, 50, place * 40, 0);
    return { view: { measure } as View, press: () => (text += label), show: () => {} };
  });
  for (const key of keys) fingers.add(key);

  const down: string[] = [];
  let told = 0;
  const touchOf = (label: string) => ({
    identifier: label,
    pageX: KEYS.includes(label) ? KEYS.indexOf(label) * 40 + 20 : 900,
    pageY: 25,
  });
  const event = (changed: string[]) =>
    ({
      nativeEvent: { touches: down.map(touchOf), changedTouches: changed.map(touchOf) },
      preventDefault: () => {},
    }) as unknown as GestureResponderEvent;
  for (const [what = '', label = ''] of gesture.split(' ')) {
    if (what === '+') {
      // Android tells the first finger's key of all the others.
      if (down.length === 0) told = KEYS.indexOf(label);
      down.push(label);
      fingers.land(event([label]), keys[told] as TouchedKey);
    } else if (what === '-') {
      down.splice(down.indexOf(label), 1);
      fingers.lift(event([label]));
    } else {
      const all = down.splice(0);
      if (what === '!') fingers.cancel(event(all));
    }
  }
  expect(text).toBe(typed);
});
