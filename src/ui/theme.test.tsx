import { act, renderHook } from '@testing-library/react-native';
import { Appearance } from 'react-native';
import { setPaletteOverride, usePalette } from './theme';

afterEach(() => act(() => setPaletteOverride(undefined)));

it('follows the system until a palette is chosen', () => {
  let draws = 0;
  const { result } = renderHook(() => {
    draws += 1;
    return usePalette().name;
  });
  expect(result.current).toBe('light');

  act(() => setPaletteOverride('dark'));
  expect(result.current).toBe('dark');
  const before = draws;
  act(() => setPaletteOverride('dark'));
  expect(draws).toBe(before);

  jest.spyOn(Appearance, 'getColorScheme').mockReturnValue('light');
  act(() => setPaletteOverride(undefined));
  expect(result.current).toBe('light');
});
