/*
 * Walks through the unit screen and its result screen with the services mocked, from opening a
 * unit to leaving it again. The helpers mock what the gateway answers, open the route and record
 * block results as a finished block would. The first tests cover progress and the result, the next
 * ones navigation and locks, and the last group the films among the extras. Spies have to be in
 * place before the screen that calls them opens.
 */
import { router } from 'expo-router';
import { act, screen } from 'expo-router/testing-library';
import { recordBlockResult } from '@/blocks';
import { i18n } from '@/core/i18n';
import { services } from '@/services';
import { ServiceError } from '@/services/errors';
import type { BlockResult, PathBlock } from '@/services/http/path/blocks.records';
import type { SceneListItem } from '@/services/http/vocabulary/vocab-scenes.records';
import { reportFeatureDone } from '@/shell/navigation/feature-done';
import { startOver } from '@/shell/navigation/go-back';
import { refreshPathAccess } from '@/shell/navigation/path-access';
import { reviewSender } from '@/shell/sender/review-sender';
import { endLocalSession } from '@/shell/session-end';
import { Empty, here, open, pass, press } from '@/shell/testing/walk';
import { UnitResultScreen } from '../result/unit-result-screen';
import { overviewOf, planOf, topicOfWire, unitOf } from '../testing/records';
import { UnitScreen } from './unit-screen';

const SIX_DUE = { code: 'due_reviews', params: { count: 6 } };
/**
 * Both real screens are bound to t1 whatever the path says. A test that moves on to t2 can
 * therefore check the path, but not the content of that unit.
 */
const ROUTES = {
  index: Empty,
  'path/index': Empty,
  'path/unit/[unit]': () => <UnitScreen unitId="t1" />,
  'path/result/[unit]': () => <UnitResultScreen unitId="t1" />,
  'vocab/scene/[id]': Empty,
};
/**
 * Each object overrides the defaults of one block. The mocked answer stays the same on every
 * refresh unless a test replaces it.
 */
async function openUnit(blocks: object[], unit?: object) {
  jest.spyOn(services.path, 'unit').mockResolvedValue(unitOf(blocks, unit));
  await open(ROUTES, '/path/unit/t1');
}
function openPath(enabled: boolean) {
  jest.spyOn(services.path, 'access').mockResolvedValue({ enabled });
  return refreshPathAccess();
}
/**
 * Gives null instead of throwing when there is no such button, so that a test can expect its
 * absence.
 */
const button = (name: string | RegExp) => screen.queryByRole('button', { name });
/**
 * The pass mark here is 0.5: a score of 0.4 fails, while 0.666 and 1 pass.
 */
const record = (block: string, score: number) =>
  act(() => recordBlockResult('t1', block, { score, passed: score > 0.5 }));

// Recorded results are kept outside the mounted screen, so the session is ended before each test.
// The expected texts are English, hence the fixed language.
beforeEach(async () => {
  await i18n.changeLanguage('en');
  endLocalSession('left');
});
afterEach(() => jest.restoreAllMocks());

// The failed score reaches the screen in two ways: recorded during this session, or listed by the
// gateway. Both must read the same.
it.each([
  ['before a restart', {}],
  ['after it', { score: 0.4 }],
])('counts a failed block as tried, and comes back to it last: %s', async (_, listed) => {
  await openUnit([listed, {}]);
  if (!('score' in listed)) record('b1', 0.4);
  screen.getByText('2 min · 40% correct · Not passed yet');
  screen.getByText('0 of 2 blocks done');
  screen.getByText('Continue: Block 2');
  // With the second block passed, the failed one is all that remains, so the button returns to it.
  record('b2', 1);
  screen.getByText('Continue: Block 1');
});

// The mocked unit never learns of the result, so "done" can come from the session's record alone.
// The optional second block is left undone and must not hold the lesson open. The score 0.666 is
// shown as 67%.
it('agrees with the result on what is done, while the gateway still lags', async () => {
  await openUnit([{}, { optional: true }]);
  record('b1', 0.666);
  screen.getByText('2 min · 67% correct');
  await press('See lesson result');
  await pass(1000);
  screen.getByRole('header', { name: 'Unit t1 done' });
  expect(button('Continue this lesson')).toBeNull();
});

// The plan turns to done once the kept review has been submitted. If the result read the plan
// before sending that answer, it would still speak of the six due cards.
it('asks in the result for no review whose answer waited on the device', async () => {
  const plan = jest.spyOn(services.path, 'today').mockResolvedValue(planOf([{ kind: 'review', reason: SIX_DUE }]));
  jest.spyOn(services.vocab, 'submitReviews').mockImplementation(async () => {
    plan.mockResolvedValue(planOf([{ kind: 'review', state: 'done' }]));
    return { updated: 1, dueToday: 0 };
  });
  reviewSender.keep([{ wordId: 'tea', rating: 'good', mode: 'say', at: '2026-01-01T00:00:00.000Z' }]);
  await openPath(true);
  await openUnit([{ state: 'done' }]);
  await press('See lesson result');
  await pass(1000);
  screen.getByText('Next session');
  expect(screen.queryByText(/due card/)).toBeNull();
});

// The plan has the same six due reviews, but access to the path is off, so the result must not
// mention them.
it('promises no session of the path to a learner without it', async () => {
  jest.spyOn(services.path, 'today').mockResolvedValue(planOf([{ kind: 'review', reason: SIX_DUE }]));
  await openPath(false);
  await openUnit([{ state: 'done' }]);
  await press('See lesson result');
  await pass(1000);
  screen.getByRole('header', { name: 'Unit t1 done' });
  expect(screen.queryByText(/due card/)).toBeNull();
});

// The result lies on top of the unit. Continuing must return to that unit, since a second copy
// would take one more press of Back to reach the start.
it('goes back to the unit below the result, not to a second one', async () => {
  await openUnit([{}]);
  act(() => router.push('/path/result/t1'));
  await pass(1000);
  await press('Continue this lesson');
  await press('Back');
  expect(here()).toBe('/');
});

// Going back from t2 leads straight to the start, which shows that neither the result nor the
// finished unit was left below.
it('begins the next lesson in the place of the one that is done', async () => {
  const overview = overviewOf({ topics: [topicOfWire('t', ['done', 'open'])] });
  jest.spyOn(services.path, 'overview').mockResolvedValue(overview);
  await openUnit([{ state: 'done' }]);
  await press('See lesson result');
  await pass(1000);
  await press('Next lesson: Unit t2');
  await pass(1000);
  expect(here()).toBe('/path/unit/t2');
  act(() => router.back());
  expect(here()).toBe('/');
});

it('leads to the path when no screen lies below', async () => {
  await openUnit([{}]);
  act(() => startOver('/path/unit/t1'));
  await pass(1000);
  await press('Back');
  expect(here()).toBe('/path');
});

// The reason of the lock decides, not the state alone: a locked unit can be started if the reason
// is a prerequisite, while an open one with a stage lock can't. Locked without a reason stays
// shut.
it.each([
  [{ state: 'locked', lock: { reason: 'prereq' } }, true, 'Best after the previous lesson'],
  [{ state: 'open', lock: { reason: 'stage' } }, false, 'This lesson is not open yet'],
  [{ state: 'locked' }, false, 'Block 1'],
])('lets a unit of %j be started: %s', async (unit, canStart, text) => {
  await openUnit([{}], unit);
  screen.getByText(text);
  screen.getByRole('button', { name: /^Block 1/, disabled: !canStart });
  expect(button('Start: Block 1') !== null).toBe(canStart);
});

describe('a film among the extras', () => {
  const film = (finished: boolean) =>
    [{ id: 'f', title: 'Train', coverUrl: null, progress: { done: 1, total: 4, finished } }] as SceneListItem[];
  let submit: jest.SpyInstance;
  // The callback runs while the film is open, so whatever it reports falls between the start of
  // the visit and the return. The 20 seconds before it are the ones that the submission must
  // carry.
  async function watch(meanwhile: () => unknown) {
    await press('Watch the episode: Train');
    await pass(20_000);
    meanwhile();
    act(() => router.back());
    await pass(1000);
  }

  beforeEach(async () => {
    jest
      .spyOn(services.blocks, 'get')
      .mockResolvedValue({ kind: 'link', feature: 'scene', ref: 'f', optional: true } as PathBlock);
    jest.spyOn(services.vocab, 'scenes').mockResolvedValue(film(false));
    submit = jest.spyOn(services.blocks, 'submit').mockResolvedValue({ score: 1, passed: true } as BlockResult);
    await openUnit([{ kind: 'link', optional: true }]);
  });

  it.each([
    ['the list', () => jest.mocked(services.vocab.scenes).mockResolvedValue(film(true))],
    ['the film itself', () => reportFeatureDone('scene', null, 'f')],
  ])('counts once when %s says that it was finished', async (_, finish) => {
    // The first visit ends with word of another film, so nothing may be sent. The single call
    // expected below covers both visits.
    await watch(() => reportFeatureDone('scene', null, 'another'));
    screen.getByText('In progress · 1/4 acts');
    await watch(finish);
    expect(submit.mock.calls).toEqual([['t1', 'b1', 'link', { done: true, score: null }, 20]]);
    screen.getByText('Done');
  });

  // The gateway has stored the block, but its answer is lost on the way. The screen must load the
  // unit again and show it as done, without submitting a second time.
  it('asks what the gateway has when the answer was lost', async () => {
    submit.mockImplementation(async () => {
      jest.mocked(services.path.unit).mockResolvedValue(unitOf([{ kind: 'link', optional: true, state: 'done' }]));
      throw new ServiceError('network');
    });
    await watch(() => reportFeatureDone('scene', null, 'f'));
    screen.getByText('Done');
    expect(submit).toHaveBeenCalledTimes(1);
  });
});
