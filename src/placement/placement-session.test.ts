/*
 * Runs the real session, queue and run-standing modules against a gateway whose calls are spied
 * on. These modules keep their state outside the tests, so each test starts by ending the local
 * session, which makes them forget the last form and takes. The tests then load a form, change
 * something underneath it, and check the snapshot, the level that was asked for and the ids in the
 * queue.
 */
import { appConfig } from '@/core/app-config';
import { KEYS, storage } from '@/core/storage';
import { setTarget } from '@/core/target';
import { services } from '@/services';
import { ServiceError } from '@/services/errors';
import type { Enrollment } from '@/services/http/account/enrollment.records';
import type { PlacementForm } from '@/services/http/placement/placement.records';
import { finishOnboarding } from '@/shell/auth/account-state';
import { endLocalSession } from '@/shell/session-end';
import { placementQueue } from './placement-queue';
import { ensurePlacementForm, getPlacementSnapshot } from './placement-session';
import { runStanding } from './run-standing';
import { FORM, PATH } from './testing/stand-ins';

const form = jest.spyOn(services.placement, 'form');
const access = jest.spyOn(services.path, 'access').mockResolvedValue({ enabled: false });
const enrolled = { target: 'en', selfReport: 1 } as Enrollment;
// The entry for "es" comes first on purpose: taking the first enrolment instead of the one for the
// current language would ask for level 3, not 1.
jest.spyOn(services.enrollment, 'list').mockResolvedValue({
  items: [{ ...enrolled, target: 'es', selfReport: 3 }, enrolled],
  available: [],
  l1Options: [],
});
afterEach(() => {
  appConfig.dataSource = 'mock';
});
const done = () => [...placementQueue.get().keys()];

beforeEach(() => {
  endLocalSession('left');
  storage.set(KEYS.selfReport, 2);
  form.mockReset().mockResolvedValue(FORM);
});

it('loads the form once for all who ask, and notes what the gateway holds', async () => {
  form.mockResolvedValue({ ...FORM, done: ['s1'] });
  await Promise.all([ensurePlacementForm(), ensurePlacementForm()]);
  await ensurePlacementForm();
  expect([form.mock.calls, getPlacementSnapshot().status, done()]).toEqual([[[2]], 'ready', ['s1']]);
});

it('keeps a late form of the last learner from the next, who needn’t wait for it', async () => {
  let arrive = (_: PlacementForm) => {};
  form.mockReturnValueOnce(
    new Promise((resolve) => {
      arrive = resolve;
    }),
  );
  const late = ensurePlacementForm();
  // Lets the first load get as far as calling `form`. Were the session ended sooner, that load
  // would stop before the call, and the next one would get the promise that is still held back and
  // wait for ever.
  await new Promise((resolve) => setTimeout(resolve));
  endLocalSession('expired');
  await ensurePlacementForm();
  // The run number has gone up since this form was asked for, so it may neither seed "s1" and "s2"
  // nor replace the form on show.
  arrive({ ...FORM, done: ['s1', 's2'] });
  await late;
  expect([getPlacementSnapshot(), done()]).toEqual([{ status: 'ready', form: FORM, path: null }, []]);
});

it.each([
  ['another level', () => storage.set(KEYS.selfReport, 3), 3],
  ['another language', () => setTarget('es'), 2],
  ['the time after onboarding, with the level that was given for the language', finishOnboarding, 1],
  ['a learner whose run was closed from another device', placementQueue.noteForgotten, 2],
])('starts afresh for %s', async (_, change, selfReport) => {
  await ensurePlacementForm();
  // Leaves an answer and an early stop behind, so that the last check can tell that neither
  // outlives the change.
  placementQueue.seed(['s1']);
  runStanding.stop();
  change();
  // Already idle before anything is loaded, because the snapshot is compared with the current
  // language, test and run whenever it is read.
  expect(getPlacementSnapshot().status).toBe('idle');
  await ensurePlacementForm();
  expect([form.mock.calls, done(), runStanding.isStopped()]).toEqual([[[2], [selfReport]], [], false]);
});

it('gives no test while it is unknown whether the learner gets the one that leads to the path', async () => {
  appConfig.dataSource = 'http';
  jest.spyOn(services.config, 'fetch').mockResolvedValue({ path: { access: 'all' } });
  const formFour = jest.spyOn(services.placement, 'formFour').mockResolvedValue({ form: FORM, path: PATH });
  // Without an answer about the access the load fails before either kind of form is asked for. A
  // failed load isn't kept, so the next call tries again.
  access.mockRejectedValueOnce(new ServiceError('network'));
  await ensurePlacementForm();
  expect([getPlacementSnapshot().status, form.mock.calls, formFour.mock.calls]).toEqual(['failed', [], []]);

  access.mockResolvedValueOnce({ enabled: true });
  await ensurePlacementForm();
  expect(getPlacementSnapshot()).toMatchObject({ status: 'ready', path: PATH });
});
