/*
 * Renders the browser's pressable and checks what it adds to the web port: presses by key, and
 * states under the names that a browser knows.
 */
import { fireEvent, render, screen } from '@testing-library/react-native';
import { Pressable } from './pressable.web';

// Each row changes a plain press of the space bar. A key that is held down or belongs to another
// role must not press.
it.each([
  ['switch', {}, 1],
  ['radio', { repeat: true }, 0],
  ['radio', { key: 'a' }, 0],
  ['link', { key: 'Enter' }, 1],
  // The space bar already works these.
  ['button', {}, 0],
] as const)('answers a key on a %s with %j by %d presses', (role, key, presses) => {
  const onPress = jest.fn();
  render(<Pressable accessibilityRole={role} onPress={onPress} />);
  // One object serves as both targets, since the handler ignores keys that come from an element
  // inside the pressable.
  const target = {};
  fireEvent(screen.getByRole(role), 'keyDown', {
    key: ' ',
    repeat: false,
    target,
    currentTarget: target,
    preventDefault: () => {},
    ...key,
  });
  expect(onPress).toHaveBeenCalledTimes(presses);
});

// A radio's `selected` has to arrive as `aria-checked`.
it('passes on the states that a browser knows by other names', () => {
  render(<Pressable accessibilityRole="radio" accessibilityState={{ selected: true }} />);
  expect(screen.getByRole('radio', { checked: true })).toBeTruthy();
});
