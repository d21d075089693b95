/*
 * Checks the limits between the width classes, and that a reported root width decides the class in
 * place of the window's.
 */
import { act, renderHook } from '@testing-library/react-native';
import { reportRootWidth, useWindowClass, windowClassOf } from './window-class';

it.each([
  [599, 'compact'],
  [600, 'medium'],
  [839, 'medium'],
  [840, 'expanded'],
])('counts a width of %d as %s', (width, expected) => {
  expect(windowClassOf(width)).toBe(expected);
});

it('follows the root view once its width is known, and redraws only for a new whole width', () => {
  let draws = 0;
  const { result } = renderHook(() => {
    draws += 1;
    return useWindowClass();
  });
  // Rounded to 600 before it is compared, so it is already medium.
  act(() => reportRootWidth(599.6));
  expect(result.current).toBe('medium');
  const before = draws;
  // 600.2 rounds to the 600 already stored, and 0 and -5 are turned away, so no listener is told.
  for (const width of [600.2, 0, -5]) act(() => reportRootWidth(width));
  expect(draws).toBe(before);
  act(() => reportRootWidth(900));
  expect(result.current).toBe('expanded');
});
