/*
 * Tests the content store in two ways. Most cases build a private store with setUp, whose loads
 * are settled by hand, so the order of answers is under the test's control; the last one uses the
 * app's contentStore with a mocked service, to see pack, tuning and cache change together. States
 * are compared as short texts such as 'old (stale)'.
 */
import { getConfig } from '@/core/remote-config';
import { storage } from '@/core/storage';
import { getTargetPack, setTarget } from '@/core/target';
import { services } from '@/services';
import { MOCK_CONTENT } from '@/services/mock/account/content';
import { MOCK_TARGET_PACKS } from '@/services/mock/account/target-packs';
import { type ContentState, contentStore, createContentStore } from './content-store';

const bundle = (version: string) => ({ ...MOCK_CONTENT, version });
const seen = (state: ContentState) =>
  state.status === 'ready' ? `${state.data.version}${state.stale ? ' (stale)' : ''}` : state.status;

/**
 * Every request adds an entry to loads, so loads[1] is the second request. The argument is the
 * text that the cache returns; states records one entry for each notification, not for each
 * distinct state.
 */
function setUp(kept?: string) {
  const loads: { resolve: (data: typeof MOCK_CONTENT) => void; reject: (error: Error) => void }[] = [];
  const cache = { read: () => kept, write: jest.fn() };
  const load = () => new Promise<typeof MOCK_CONTENT>((resolve, reject) => loads.push({ resolve, reject }));
  const store = createContentStore({ load }, cache);
  const states: string[] = [];
  store.subscribe(() => states.push(seen(store.getState())));
  return { store, loads, cache, states };
}

it('shows what the last run kept until the new bundle is there, with one request for all screens', async () => {
  const { store, loads, states } = setUp(JSON.stringify(bundle('old')));
  // All three calls come before the first answer and share the running request, hence a single
  // entry in loads.
  const started = [store.start(), store.start(), store.reload()];
  loads[0]?.resolve(bundle('new'));
  await Promise.all(started);
  expect([states, loads.length]).toEqual([['old (stale)', 'new'], 1]);
});

// The kept bundle is set within start() itself, before any answer, so the state can be read
// without waiting. A field lost between writing and reading makes the comparison fail.
it('keeps all that a bundle holds', () => {
  for (const pack of Object.values(MOCK_TARGET_PACKS)) {
    const { store } = setUp(JSON.stringify({ ...MOCK_CONTENT, pack }));
    void store.start();
    expect(store.getState()).toEqual({ status: 'ready', data: { ...MOCK_CONTENT, pack }, stale: true });
  }
});

// The first text is not valid JSON, the second lacks the sections, and the third has a negative
// index. Each is treated like an empty cache, so the store stays at 'loading'.
it.each(['{', '{"version":"1"}', JSON.stringify({ ...bundle('x'), lab: { startIndex: -1, sentences: [] } })])(
  'takes the kept text %.20s for nothing',
  (kept) => {
    const { store } = setUp(kept);
    void store.start();
    expect(seen(store.getState())).toBe('loading');
  },
);

it('keeps its bundle when a later load fails, and loads again after a failure without one', async () => {
  const { store, loads, states } = setUp();
  // A screen that opens at the very moment of the failure asks at once.
  const unsubscribe = store.subscribe(() => {
    // This start() runs inside the notification of the failure. It gets a new request only because
    // the store forgets the finished one before it notifies; otherwise loads[1] would not exist.
    if (store.getState().status === 'error') void store.start();
  });
  const first = store.start();
  loads[0]?.reject(new Error('offline'));
  await first;
  unsubscribe();
  loads[1]?.resolve(bundle('1'));
  await store.start();
  // With a bundle at hand, reload() does not go back to 'loading'; the failure merely marks
  // version 1 as stale.
  const again = store.reload();
  loads[2]?.reject(new Error('offline'));
  await again;
  expect(states).toEqual(['error', 'loading', '1', '1 (stale)']);
});

it('drops what was asked for before a reset', async () => {
  const { store, loads, cache, states } = setUp();
  const first = store.start();
  store.reset();
  const second = store.start();
  // The first answer arrives after the reset, so it is neither written to the cache nor shown. The
  // 'loading' in the final list comes from the reset itself.
  loads[0]?.resolve(bundle('of the last learner'));
  await first;
  expect([cache.write.mock.calls, seen(store.getState())]).toEqual([[], 'loading']);
  loads[1]?.resolve(bundle('mine'));
  await second;
  expect(states).toEqual(['loading', 'mine']);
});

it('brings pack, thresholds and cache in step with the target language before a screen hears of it', async () => {
  const pack = { target: 'yue', phonemeDisplay: 'jyutping', deviceTts: { ios: 'zh-HK', android: 'yue' } };
  const load = jest.spyOn(services.content, 'load');
  load.mockResolvedValue({ ...bundle('yue'), pack: { ...pack, tuning: { score_good_min: 60 } } });
  const heard: unknown[] = [];
  contentStore.subscribe(() => heard.push([getTargetPack().phonemeDisplay, getConfig().scoreGoodMin]));
  setTarget('yue');
  await contentStore.start();
  // The first entry is heard at the reset, when the tuning is already back at its default of 75;
  // the second comes with the loaded bundle, when the pack and its 60 are in force.
  expect(heard).toEqual([
    ['ipa', 75],
    ['jyutping', 60],
  ]);
  expect(storage.keys()).toContain('content.cache.yue');

  load.mockResolvedValue(bundle('en'));
  setTarget('en');
  expect(getConfig().scoreGoodMin).toBe(75);
  await contentStore.start();
  // Nothing is awaited before the check, so the version and the 60 come from the text kept under
  // 'content.cache.yue', not from the mocked answer.
  setTarget('yue');
  expect([seen(contentStore.getState()), getConfig().scoreGoodMin]).toEqual(['yue (stale)', 60]);
});
