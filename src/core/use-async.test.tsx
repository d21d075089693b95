/*
 * Drives the hook with loaders whose answers the tests give by hand, so the order in which runs
 * finish is theirs to choose. Each test renders the hook, settles calls by their index, and checks
 * which status, data and extras are left on the screen.
 */
import { act, renderHook } from '@testing-library/react-native';
import { setTarget } from './target';
import { useAsync } from './use-async';

// `use-async` imports this for its focus hook alone; `useAsync` never calls it, so a bare stub
// will do.
jest.mock('expo-router', () => ({ useFocusEffect: jest.fn() }));

/** A loader whose every call is answered by hand. */
function loader() {
  const calls: { resolve: (data: string) => void; reject: (error: Error) => void }[] = [];
  // Calls are kept in the order in which `load` ran: index 0 is the first load, 1 the next one.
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
  // Call 2 belongs to the newest run. When call 1 answers afterwards, its run number no longer
  // matches and the hook drops it.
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
  // Both happen in one `act`: `refresh` raises the run number at once, without waiting for the
  // effect to start the next load, so 'old' is already out of date when it arrives.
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
  // The stored state still carries the old target, so the hook shows its empty state from the
  // first render under 'es', before any new answer.
  act(() => setTarget('es'));
  expect(result.current.status).toBe('loading');
  await answer(1, 'Spanish words');
  expect(result.current).toMatchObject({ data: 'Spanish words' });
  expect(calls).toHaveLength(2);
});

it('waits briefly for an extra, goes on without it, and takes it in when it comes', async () => {
  jest.useFakeTimers();
  const [data, extras] = [loader(), loader()];
  const { result } = renderHook(() =>
    useAsync(data.load, () => ({ name: extras.load(), count: Promise.reject(new Error('offline')) })),
  );
  await data.answer(0, 'words');
  // The data are there, but `name` is still open, so the hook waits out the 2000 ms that
  // `waitBriefly` allows by default.
  expect(result.current.status).toBe('loading');
  await act(() => jest.advanceTimersByTimeAsync(2000));
  expect(result.current).toMatchObject({ status: 'ready', data: 'words', extras: {} });
  await extras.answer(0, 'Late');
  expect(result.current).toMatchObject({ status: 'ready', data: 'words', extras: { name: 'Late' } });

  // It stands in until the next has come, or has failed.
  act(() => result.current.refresh());
  // A refresh starts from a copy of the extras on show, which is why 'Late' outlives the wait.
  await data.answer(1, 'newer words');
  await act(() => jest.advanceTimersByTimeAsync(2000));
  expect(result.current).toMatchObject({ data: 'newer words', extras: { name: 'Late' } });
  await act(async () => extras.calls[1]?.reject(new Error('offline')));
  expect(result.current.extras.name).toBeUndefined();
  jest.useRealTimers();
});

it('hands a refresh what is shown, which may stay', async () => {
  const { load, calls, answer } = loader();
  // The failure is caught inside the loader and turned into an answer, so the refresh ends as
  // ready, not as error.
  const { result } = renderHook(() => useAsync((shown?: string) => load().catch(() => `still ${shown}`)));
  await answer(0, 'first');
  act(() => result.current.refresh());
  await act(async () => calls[1]?.reject(new Error('offline')));
  expect(result.current).toMatchObject({ data: 'still first' });
});
