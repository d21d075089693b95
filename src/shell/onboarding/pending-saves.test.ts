/*
 * Checks that answers survive lost requests, reach the gateway in the right order and are dropped
 * once taken or refused. The service calls are replaced by `receive`, which records each request
 * in `sent` and then throws `failure` if one is set, so a test switches the gateway off and on by
 * assigning that variable.
 */
import { services } from '@/services';
import { ServiceError } from '@/services/errors';
import { endLocalSession } from '../session-end';
import { changeAnswer, saveAnswer, saveCompletion, sendAnswers } from './pending-saves';

const sent: string[] = [];
let failure: Error | null = null;
const receive = (what: unknown) => async () => {
  // Recorded before the throw, so `sent` also counts requests that fail.
  sent.push(JSON.stringify(what));
  if (failure) throw failure;
};

beforeEach(() => {
  jest.spyOn(services.profile, 'updateSettings').mockImplementation((settings) => receive(settings)());
  jest.spyOn(services.profile, 'completeOnboarding').mockImplementation(receive('complete'));
  jest.spyOn(services.enrollment, 'upsert').mockImplementation((choice) => receive(choice)() as never);
  sent.length = 0;
  failure = null;
});

/** A request leaves a moment after its answer is saved. */
const aMoment = () => Promise.resolve();

const CHOICE = { target: 'yue', selfReport: 1 } as const;

it('sends again what got lost, in the order in which the gateway needs it', async () => {
  failure = new ServiceError('network');
  await saveAnswer('enrolment', CHOICE);
  await saveAnswer('l1', 'en');
  // Replaces the "en" that is still waiting, so only "vi" is left to be sent.
  await saveAnswer('l1', 'vi');
  sent.length = 0;
  failure = null;
  await saveCompletion();
  // `saveCompletion` has already sent everything. This second round must add nothing, which shows
  // that answers are forgotten once taken.
  await sendAnswers();
  // The enrolment was saved first, yet the first language leads: the gateway's order counts, not
  // the order of saving.
  expect(sent).toEqual(['{"l1":"vi"}', JSON.stringify(CHOICE), '"complete"']);
});

it('doesn’t call an account onboarded before the gateway has its enrolment', async () => {
  failure = new ServiceError('server_error');
  await saveAnswer('enrolment', CHOICE);
  await saveCompletion();
  // The enrolment fails again and stays noted, which holds the completion back until a later round
  // gets it through.
  expect(sent).not.toContain('"complete"');
  failure = null;
  await sendAnswers();
  expect(sent.at(-1)).toBe('"complete"');
});

it('tells of a refusal, and doesn’t ask again', async () => {
  failure = new ServiceError('l1_equals_target');
  await expect(saveAnswer('enrolment', CHOICE)).rejects.toBe(failure);
  await sendAnswers();
  // The refused enrolment is no longer noted, so the one request is the first attempt.
  expect(sent).toHaveLength(1);
});

it('lets a waiting answer stand until the gateway has taken the one that replaces it', async () => {
  failure = new ServiceError('network');
  await saveAnswer('l1', 'en');
  failure = new ServiceError('rate_limited');
  await expect(changeAnswer('l1', 'th', 'en')).rejects.toBe(failure);
  await sendAnswers();
  failure = null;
  await changeAnswer('l1', 'vi', 'en');
  await sendAnswers();
  // "en" is saved and lost, "th" is turned down, "en" is sent again because it still waited, and
  // "vi" is taken. "vi" also clears the waiting "en", so the last round sends nothing.
  expect(sent.map((text) => JSON.parse(text).l1)).toEqual(['en', 'th', 'en', 'vi']);
});

it('sends a newer answer only after an older one, keeps it meanwhile, and none for the next learner', async () => {
  let arrive = () => {};
  jest.mocked(services.profile.updateSettings).mockReturnValueOnce(
    new Promise((resolve) => {
      arrive = resolve;
    }),
  );
  const first = saveAnswer('goal', 'work');
  await aMoment();
  failure = new ServiceError('network');
  const second = saveAnswer('goal', 'travel');
  // The first request went to the one-time mock, which records nothing, and the second still waits
  // in the queue behind it.
  expect(sent).toEqual([]);
  arrive();
  await Promise.all([first, second]);
  failure = null;
  await sendAnswers();
  // When "work" is taken, the note already holds "travel" and must stay. "travel" then fails once
  // and is sent again, hence twice.
  expect(sent).toEqual(['{"goal":"travel"}', '{"goal":"travel"}']);

  failure = new ServiceError('network');
  const late = saveAnswer('goal', 'daily');
  await aMoment();
  // The session ends while "daily" is under way. Its failure must not leave the answer behind for
  // whoever signs in next.
  endLocalSession('expired');
  await late;
  sent.length = 0;
  await sendAnswers();
  expect(sent).toEqual([]);
});
