/*
 * Checks the update rules as plain functions, with times passed in as numbers, so no clock has to
 * be faked. The cases cover which view is shown, when the wait at start ends, which code counts as
 * urgent to replace, and on which paths a reload is allowed.
 */
import { createStartupWatch, isSafePath, needsOtaFix, otaView } from './ota-rules';

/**
 * A running app with no update about; each case below overrides only the fields that matter to it.
 */
const idle = {
  isStartupOver: true,
  isEnabled: true,
  isPathSafe: true,
  isPending: false,
  isDownloading: false,
  progress: 0.4,
  isProgressShown: false,
  isDismissed: false,
  urgent: false,
};

it.each([
  ['nothing going on', {}, { kind: 'none' }],
  [
    'the start, with a download that takes long',
    { isStartupOver: false, isProgressShown: true },
    { kind: 'startup', progress: 0.4 },
  ],
  ['a download', { isDownloading: true, isProgressShown: true }, { kind: 'downloading', progress: 0.4, urgent: false }],
  ['a download during a lesson', { isDownloading: true, isProgressShown: true, isPathSafe: false }, { kind: 'none' }],
  ['an update that waits', { isPending: true }, { kind: 'ready', urgent: false }],
  ['one that was put off', { isPending: true, isDismissed: true }, { kind: 'none' }],
  ['a fix that was put off', { isPending: true, isDismissed: true, urgent: true }, { kind: 'ready', urgent: true }],
])('shows, with %s, what the learner needs to know', (_case, now, view) => {
  expect(otaView({ ...idle, ...now })).toEqual(view);
});

it('gives up waiting at start when nothing comes, when a download stalls, and after twenty seconds', () => {
  const quiet = createStartupWatch(0);
  expect([quiet(4999, false, 0), quiet(5000, false, 0)]).toEqual([false, true]);
  const stalled = createStartupWatch(0);
  // The repeated 0.1 is no progress, so the stall counts from 1000: 4900 ms at 5900 is still too
  // short, 5000 ms at 6000 is enough.
  expect([stalled(1000, true, 0.1), stalled(5900, true, 0.1), stalled(6000, true, 0.1)]).toEqual([false, false, true]);
  const slow = createStartupWatch(0);
  // Progress grows with every tick, so no stall is found and only the total limit can end this:
  // index 19 is the call at 20,000 ms.
  const ticks = Array.from({ length: 20 }, (_tick, second) => slow((second + 1) * 1000, true, second / 100));
  expect(ticks.indexOf(true)).toBe(19);
});

it('calls only code urgent that is older than the fix', () => {
  const built = new Date('2026-03-01T08:00:00Z');
  expect(needsOtaFix('2026-03-01T08:00:01Z', built, true)).toBe(true);
  // The comparison is strict: code built at the very moment of the limit isn't older.
  expect(needsOtaFix('2026-03-01T08:00:00Z', built, true)).toBe(false);
  expect([needsOtaFix('', built, true), needsOtaFix('2027-01-01T00:00:00Z', null, true)]).toEqual([false, false]);
});

it('reloads only where nothing is lost', () => {
  // Paths are compared whole, so a page below '/conversation' isn't covered by it.
  expect(['/', '/today', '/path', '/conversation/airport'].map(isSafePath)).toEqual([true, true, false, false]);
});
