/*
 * Checks that the palette follows the system unless one is chosen, and that a change without
 * effect draws nothing anew.
 */
import { act, renderHook } from '@testing-library/react-native';
import { Appearance } from 'react-native';

/**
 * Set up before the theme loads, because the theme adds its listener while loading. An `import`
 * would be hoisted above this line, hence the `require` below.
 */
const listen = jest.spyOn(Appearance, 'addChangeListener');
const { setPaletteOverride, usePalette } = require('./theme') as typeof import('./theme');

const setSystem = (colorScheme: 'light' | 'dark') =>
  act(() => {
    // The theme reads the scheme from here; the event only tells it to look again.
    jest.spyOn(Appearance, 'getColorScheme').mockReturnValue(colorScheme);
    for (const [notify] of listen.mock.calls) notify({ colorScheme });
  });

it('follows the system, except while a palette is chosen', () => {
  let draws = 0;
  const { result } = renderHook(() => {
    draws += 1;
    return usePalette().name;
  });
  expect(result.current).toBe('light');
  setSystem('dark');
  expect(result.current).toBe('dark');

  act(() => setPaletteOverride('light'));
  expect(result.current).toBe('light');
  const before = draws;
  act(() => setPaletteOverride('light'));
  setSystem('light');
  setSystem('dark');
  expect(draws).toBe(before);

  act(() => setPaletteOverride(undefined));
  expect(result.current).toBe('dark');
});
