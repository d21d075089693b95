import { act, renderHook } from '@testing-library/react-native';
import { setTarget } from './target';
import { useAsync } from './use-async';

jest.mock('expo-router', () => ({ useFocusEffect: jest.fn() }));

/** A loader whose every call is answered by hand. */
function loader() {
  const calls: { resolve: (data: string) => void; reject: (error: Error) => void }[] = [];
  const load = () => new Promise<string>((resolve, reject) => calls.push({ resolve, reject }));
  return { load, calls, answer: (call: number, data: string) => act(async () => calls[call]?.resolve(data)) };
}

it('keeps the data during a refresh, drops it on a reload, and shows only the latest answer', async () => {
  const { load, calls, answer } = loader();
  const { result } = renderHook(() => useAsync(load));
  expect(result.current.status).toBe('loading');
  await answer(0, 'first');
  expect(result.current).toMatchObject({ status: 'ready', data: 'first' });

  act(() => result.current.refresh());
  act(() => result.current.refresh());
  await answer(2, 'third');
  await answer(1, 'second');
  expect(result.current).toMatchObject({ status: 'ready', data: 'third' });

  act(() => result.current.reload());
  expect(result.current.status).toBe('loading');
  await act(async () => calls[3]?.reject(new Error('offline')));
  expect(result.current).toMatchObject({ status: 'error', error: new Error('offline') });
});

it('counts a run as superseded as soon as a newer one is asked for', async () => {
  const { load, calls } = loader();
  const { result } = renderHook(() => useAsync(load));
  await act(async () => {
    result.current.refresh();
    calls[0]?.resolve('old');
  });
  expect(result.current.status).toBe('loading');
});

it('loads again, without the old data, when the target language changes', async () => {
  const { load, calls, answer } = loader();
  const { result } = renderHook(() => useAsync(load));
  await answer(0, 'English words');
  act(() => setTarget('es'));
  expect(result.current.status).toBe('loading');
  await answer(1, 'Spanish words');
  expect(result.current).toMatchObject({ data: 'Spanish words' });
  expect(calls).toHaveLength(2);
});
