/*
 * Walks LinkBlock through the learner's way to another feature and back, with routes drawn as
 * empty screens and a host whose submit and onDone are mocks. The tests stand in for the other
 * feature by reporting an end while its screen is open, then check what the block sent and what it
 * shows.
 */
import { router } from 'expo-router';
import { act, screen } from 'expo-router/testing-library';
import { ServiceError } from '@/services/errors';
import { reportFeatureDone, resetFeatureDone } from '@/shell/navigation/feature-done';
import { Empty, here, pass, press } from '@/shell/testing/walk';
import { hostKind } from '../../testing/host-kind';
import { LinkBlock } from './link-block';

const routes = { 'lab/minimal-pairs': Empty, 'listening/dictation': Empty, 'vocab/scene/[id]': Empty };
const openLink = (feature: string, ref: string | null = null) =>
  hostKind(LinkBlock, { kind: 'link', feature, ref }, { routes });

/**
 * `meanwhile` runs while the other screen is open, so what it reports falls after the moment of
 * setting out. The look at the path proves that the button really led away.
 */
async function visit(meanwhile = () => {}) {
  await press('Open');
  await pass(1000);
  expect(here()).not.toBe('/block');
  meanwhile();
  act(() => router.back());
  await pass(1000);
}

// Reports are kept outside the component, so one left by a test could finish the next.
beforeEach(resetFeatureDone);

// The first row reports nothing: coming back is enough there. A score of 0.834 is sent whole and
// shown as 83%.
it.each([
  ['lab_pairs', 'θ', () => {}, 'Done. Counted for this lesson.', null],
  ['dictation', 'set_4', () => reportFeatureDone('dictation', 0.834), 'Done. Your score: 83%.', 0.834],
  ['scene', 'a/b', () => reportFeatureDone('scene', null, 'a/b'), 'Done. Counted for this lesson.', null],
])('is done after %s', async (feature, ref, finish, line, score) => {
  const { submit, onDone } = await openLink(feature, ref);
  await visit(finish);
  // The answer goes out on the return itself. Continue only moves on, so the count stays at one.
  expect(submit.mock.calls).toEqual([[{ done: true, score }]]);
  screen.getByText(line);
  expect(onDone).not.toHaveBeenCalled();
  await press('Continue');
  expect([submit.mock.calls.length, onDone.mock.calls.length]).toEqual([1, 1]);
});

// The block's ref is 's1', so a report for 'other' doesn't match. The dictation's time of 0 lies
// before the visit began.
it.each([
  ['another scene', 'scene', () => reportFeatureDone('scene', null, 'other')],
  ['an earlier dictation', 'dictation', () => reportFeatureDone('dictation', 1, null, 0)],
])('leaves it to the learner after %s, and sends again after a failure', async (_what, feature, finish) => {
  const { submit, onDone } = await openLink(feature, 's1');
  await visit(finish);
  // Only the first send fails, so Continue has to send again before it may move on.
  submit.mockRejectedValueOnce(new ServiceError('rate_limited'));
  await press("I've finished");
  await pass(500);
  screen.getByText(/^You tried too many times/);
  expect(screen.queryByText('Done. Counted for this lesson.')).toBeNull();
  expect(onDone).not.toHaveBeenCalled();
  await press('Continue');
  expect(submit).toHaveBeenLastCalledWith({ done: true, score: null });
  expect(onDone).toHaveBeenCalledTimes(1);
});

it('sends what an earlier visit couldn’t, and a better score after that', async () => {
  const initial = { done: true, score: 0.5 };
  const link = { kind: 'link', feature: 'dictation', ref: null } as const;
  const { submit, save } = await hostKind(LinkBlock, link, { initial, routes });
  screen.getByText('Done. Your score: 50%.');
  await press('Open again');
  await pass(1000);
  reportFeatureDone('dictation', 0.9);
  act(() => router.back());
  await pass(1000);
  expect(submit.mock.calls).toEqual([[{ done: true, score: 0.5 }], [{ done: true, score: 0.9 }]]);
  expect(save).toHaveBeenLastCalledWith({ done: true, score: 0.9 });
});

it('doesn’t offer to open a feature that this version doesn’t know', async () => {
  const { onExit } = await openLink('karaoke');
  expect(screen.queryByRole('button', { name: 'Open' })).toBeNull();
  await press('Back');
  expect(onExit).toHaveBeenCalled();
});
