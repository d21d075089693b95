import type { GestureResponderEvent, View } from 'react-native';
import { createFingers, type TouchedKey } from './fingers';

const KEYS = [...'nei5你'];

// "+n" comes down on the n, "-n" lifts from it, "~n" slides off and lifts, "!" is a scroll, and "?" a lift that nobody
// is told of.
it.each([
  ['thumbs that take turns before they lift', '+n +e -n +i -e +5 -i -5', 'nei5'],
  ['a thumb that rests while the other types', '+n +e -e +i -i -n', 'nei'],
  ['one finger', '+n -n +n -n', 'nn'],
  ['a scroll that begins on a key', '+n -n +e !', 'n'],
  ['a lift that was lost', '+n ? +e -e', 'e'],
  ['a finger beside the keys', '+n +x -x -n', 'n'],
  ['a finger that thinks better of it', '+n ~n +e -e', 'e'],
  ['a thumb that goes on before the other has lifted from its pick', '+你 +n -你 +e -n -e', '你ne'],
])('types for %s', (_, gesture, typed) => {
  let text = '';
  const down: string[] = [];
  // The key that the first finger hit, which Android tells of all the others: until it is gone.
  let told: TouchedKey | undefined;
  const fingers = createFingers();
  const keys = KEYS.map((label, place) => {
    const measure: View['measure'] = (tell) => tell(0, 0, 40, 50, place * 40, 0);
    const isFleeting = label === '你';
    const press = () => {
      text += label;
      if (isFleeting) told = undefined;
    };
    const key: TouchedKey = { view: { measure } as View, press, show: () => {}, isFleeting };
    fingers.add(key);
    return key;
  });

  const touchOf = (label: string) => ({
    identifier: label,
    pageX: KEYS.includes(label) ? KEYS.indexOf(label) * 40 + 20 : 900,
    pageY: 25,
  });
  const event = (changed: object[]) =>
    ({
      nativeEvent: { touches: down.map(touchOf), changedTouches: changed },
      preventDefault: () => {},
    }) as unknown as GestureResponderEvent;
  for (const [what = '', label = ''] of gesture.split(' ')) {
    if (what === '+') {
      if (down.length === 0) told = keys[KEYS.indexOf(label)];
      down.push(label);
      if (told) fingers.land(event([touchOf(label)]), told);
    } else if (what === '-' || what === '~') {
      down.splice(down.indexOf(label), 1);
      if (told) fingers.lift(event([{ ...touchOf(label), ...(what === '~' && { pageY: 300 }) }]));
    } else {
      const all = down.splice(0);
      if (what === '!') fingers.cancel(event(all.map(touchOf)));
    }
  }
  expect(text).toBe(typed);
});
