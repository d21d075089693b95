import { router } from 'expo-router';
import { act, fireEvent, screen } from 'expo-router/testing-library';
import { Alert } from 'react-native';
import { i18n } from '@/core/i18n';
import { applyRemoteConfig } from '@/core/remote-config';
import { KEYS, storage } from '@/core/storage';
import { services } from '@/services';
import { ServiceError } from '@/services/errors';
import type { PlacementForm, PlacementPath } from '@/services/http/placement/placement.records';
import { createMockAudio } from '@/services/mock/devices/audio';
import { MOCK_OUTCOME_CORE, MOCK_OUTCOME_FOUNDATION, MOCK_RUNS } from '@/services/mock/placement/data';
import { refreshPathAccess } from '@/shell/navigation/path-access';
import { saveAnswer } from '@/shell/onboarding/pending-saves';
import { endLocalSession } from '@/shell/session-end';
import { Empty, here, later, madeUp, open, pass, press } from '@/shell/testing/walk';
import { RecorderError } from '@/sound/recorder/recorder-error';
import { standInRecorder } from '@/sound/testing/stand-in-recorder';
import { setGuideSetting } from '@/voice/guide/guide-voice';
import { EarlyExitScreen } from './onboarding/early-exit-screen';
import { AnswerScreen, ListenPickScreen, PlacementScreen } from './onboarding/part-screens';
import { ResultScreen } from './onboarding/result-screen';
import { SkippedScreen } from './onboarding/skipped-screen';
import { resetPlacementSession } from './placement-session';
import { RetakeResultScreen } from './retake/retake-result-screen';
import { RetakeScreen } from './retake/retake-screen';
import { runStanding } from './run-standing';
import { FORM, PATH } from './testing/stand-ins';

const { device, recorder } = standInRecorder();
services.recorder = recorder;
services.audio = createMockAudio();
const { placement } = services;
const form = jest.spyOn(placement, 'form');
const submitRead = jest.spyOn(placement, 'submitRead');
const submitAnswer = jest.spyOn(placement, 'submitAnswer');
const submitPick = jest.spyOn(placement, 'submitPick');
const submitWriting = jest.spyOn(placement, 'submitWriting');
const outcome = jest.spyOn(placement, 'outcome');
const outcomeFour = jest.spyOn(placement, 'outcomeFour');
const skip = jest.spyOn(placement, 'skip');

const UNCLEAR = new ServiceError('audio_quality');
const LOST = new ServiceError('network');
const INCOMPLETE = new ServiceError('not_found');
const PICKS = FORM.listenPick.map(({ id }) => id);

const ROUTES = {
  index: Empty,
  mic: Empty,
  today: Empty,
  foundation: Empty,
  placement: PlacementScreen,
  'placement-listen': ListenPickScreen,
  'placement-answer': AnswerScreen,
  'placement-exit': EarlyExitScreen,
  'placement-skipped': SkippedScreen,
  result: ResultScreen,
  'assessment/retake': RetakeScreen,
  'assessment/retake-result': RetakeResultScreen,
};

async function begin(address: string, changes: Partial<PlacementForm> = {}, path?: PlacementPath) {
  const given = { ...FORM, ...changes };
  storage.set(KEYS.selfReport, given.testLevel ?? 2);
  form.mockResolvedValue(given);
  if (path) {
    jest.spyOn(services.path, 'access').mockResolvedValueOnce({ enabled: true });
    jest.spyOn(placement, 'formFour').mockResolvedValue({ form: given, path });
    await refreshPathAccess();
  }
  await open(ROUTES, address, address.startsWith('/assessment') ? '/today' : '/mic');
  await settle();
}

/** Each as soon as it opens, without an answer. The microphone stays closed under one that is open. */
const closeDialogs = () =>
  jest
    .spyOn(Alert, 'alert')
    .mockReset()
    .mockImplementation((_title, _message, _buttons, options) => options?.onDismiss?.());

/** Lets one screen lead to the next, and what has come up take taps. */
async function settle() {
  for (let turn = 0; turn < 3; turn += 1) await pass(400);
}

async function tap(name: string, role?: 'radio') {
  await press(name, role);
  await settle();
}

const holdButton = () => screen.getByRole('button', { name: 'Hold to read aloud' });

async function read(...ids: string[]) {
  for (const id of ids) {
    screen.getByText(`Text of ${id}`);
    fireEvent(holdButton(), 'pressIn');
    await pass(2000);
    fireEvent(holdButton(), 'pressOut');
    await settle();
  }
}

async function tapMicrophone(name: string) {
  fireEvent(screen.getByRole('button', { name }), 'accessibilityTap');
  await settle();
}

async function answer(id: string) {
  await tapMicrophone('Tap to start speaking');
  screen.getByText(`Text of ${id}`);
  await tapMicrophone('Tap to stop speaking');
}

async function pick(button = 'Next question') {
  await press("I don't know this word", 'radio');
  await tap(button);
}

function backLeadsTo(address: string) {
  act(() => router.back());
  expect(here()).toBe(address);
}

async function comeAgain(address: string) {
  backLeadsTo('/mic');
  act(() => router.navigate(madeUp(address)));
  await settle();
}

beforeEach(async () => {
  await i18n.changeLanguage('en');
  endLocalSession('left');
  applyRemoteConfig({});
  setGuideSetting(false);
  Object.assign(device, { verdict: 'ok', failure: null });
  form.mockReset();
  submitRead.mockReset().mockResolvedValue({ earlyExit: false });
  for (const call of [submitAnswer, submitPick, submitWriting, skip]) call.mockReset().mockResolvedValue();
  outcome.mockReset().mockResolvedValue(MOCK_OUTCOME_CORE);
  outcomeFour.mockReset().mockResolvedValue({ outcome: MOCK_OUTCOME_CORE, four: null });
});

describe('the first test', () => {
  it('asks only for what is left, refused takes last, and leaves no finished part behind', async () => {
    submitRead.mockRejectedValueOnce(UNCLEAR);
    submitAnswer.mockResolvedValueOnce().mockRejectedValueOnce(UNCLEAR);
    await begin('/placement', { testLevel: 3, done: ['s2'] });
    screen.getByLabelText('Part 1 of 2');
    await read('s1', 's3');
    screen.getByText(/Please read it once more/);
    await read('s1');
    screen.getByLabelText('Part 2 of 2');
    await answer('q1');
    await answer('q2');
    expect([here(), outcome.mock.calls.length]).toEqual(['/result', 0]);
    expect(screen.queryByText(/sentence/)).toBeNull();
    await tap('Answer the question');
    expect(here()).toBe('/placement-answer');
    await answer('q2');
    screen.getByLabelText('Speaking A2');
    expect([storage.getText(KEYS.onboardingStep), screen.queryByRole('link')]).toEqual(['result', null]);
    backLeadsTo('/mic');
  });

  it('tries again to load when the learner comes back', async () => {
    form.mockRejectedValueOnce(LOST);
    await begin('/placement');
    screen.getByText(/Couldn't load the test/);
    await comeAgain('/placement');
    screen.getByText('Text of s1');
  });

  it.each([
    ['a noisy take', { verdict: 'tooNoisy' }, /not good enough/],
    ['a short take', { verdict: 'tooShort' }, /Hold a little longer/],
    ['a refused microphone', { failure: new RecorderError('permission') }, /Turn on microphone access/],
  ])('stays on the sentence after %s', async (_, trouble, line) => {
    await begin('/placement');
    Object.assign(device, trouble);
    await read('s1', 's1');
    screen.getByText(line);
    expect(submitRead).not.toHaveBeenCalled();
  });

  it('counts down before it listens hands-free, and listens to nothing while it asks about a skip', async () => {
    applyRemoteConfig({ voice: { auto_listen: true } });
    await begin('/placement');
    screen.getByText(/^[123]$/);
    expect(device.isOpen()).toBe(false);
    await pass(2000);
    await pass(400);
    expect(device.isOpen()).toBe(true);
    act(runStanding.noteAnswers);
    await tap('Skip the test');
    expect(device.isOpen()).toBe(false);
    await tap('Go on with the test');
    expect(device.isOpen()).toBe(true);
  });

  it('shows a question after five seconds, and ends an answer at its limit', async () => {
    jest.spyOn(services.audio, 'playSample').mockReturnValueOnce(later<never>().promise);
    await begin('/placement-answer', { testLevel: 3 });
    expect(screen.queryByText('Text of q1')).toBeNull();
    await pass(4000);
    screen.getByText('Text of q1');
    await tapMicrophone('Tap to start speaking');
    await pass(20_000);
    expect(submitAnswer.mock.calls.map(([id]) => id)).toEqual(['q1']);
  });

  it('lets go of half an answer when the learner thinks of skipping', async () => {
    await begin('/placement-answer', { testLevel: 3, done: ['s1'] });
    await tapMicrophone('Tap to start speaking');
    await tap('Skip the test');
    await pass(40_000);
    await tap('Go on with the test');
    screen.getByText('Text of q1');
    expect([submitAnswer.mock.calls.length, device.isOpen()]).toEqual([0, false]);
  });

  it('keeps a pick until it is accepted, also when the learner has left by then', async () => {
    const accepted = later<undefined>();
    submitPick.mockRejectedValueOnce(LOST).mockResolvedValueOnce().mockReturnValueOnce(accepted.promise);
    await begin('/placement-listen', { testLevel: 1, done: ['lp1'] });
    await pick();
    screen.getByText(/Couldn't send your answer/);
    await tap('Next question');
    await pick('Finish listening');
    await tap('Leave the test');
    await accepted.arrive(undefined);
    expect(here()).toBe('/mic');
    act(() => router.navigate('/placement-listen'));
    await settle();
    expect([here(), submitPick.mock.calls.map(([id]) => id)]).toEqual(['/result', ['lp11', 'lp11', 'lp5']]);
  });

  it('places nobody by a word that couldn’t be played', async () => {
    const playSample = jest.spyOn(services.audio, 'playSample').mockResolvedValue('failed');
    await begin('/placement-listen', { testLevel: 1 });
    await pick();
    screen.getByText(/^The words could not be played/);
    expect(screen.getAllByRole('button', { name: 'Skip the test' })).toHaveLength(2);
    expect(submitPick).not.toHaveBeenCalled();
    playSample.mockRestore();
    await tap('Play the word again');
    await tap('Next question');
    expect(submitPick).toHaveBeenCalledTimes(1);
  });

  it('lets go of half a sentence for the early exit, and goes on with it', async () => {
    const graded = later<{ earlyExit: boolean }>();
    submitRead.mockReturnValueOnce(graded.promise);
    await begin('/placement');
    await read('s1');
    fireEvent(holdButton(), 'pressIn');
    await pass(2000);
    await graded.arrive({ earlyExit: true });
    await settle();
    expect([here(), device.isOpen()]).toEqual(['/placement-exit', false]);
    await tap('I was just nervous, let me continue');
    await read('s2');
    expect(submitRead).toHaveBeenCalledTimes(2);
  });

  it('comes to its end after an early exit, whatever was refused or left unread', async () => {
    submitRead.mockRejectedValueOnce(UNCLEAR).mockResolvedValueOnce({ earlyExit: true });
    outcomeFour.mockRejectedValueOnce(INCOMPLETE).mockResolvedValue({ outcome: MOCK_OUTCOME_FOUNDATION, four: null });
    await begin('/placement', {}, { ...PATH, parts: ['read', 'writing'] });
    await read('s1', 's2');
    await tap('Start with the foundations');
    await tap("I can't write yet");
    await tap('See my path');
    expect([here(), submitWriting.mock.calls]).toEqual(['/foundation', [['wr_mock_about_me', null]]]);
    backLeadsTo('/result');
    backLeadsTo('/mic');
  });

  it('offers to send a lost take again before it asks for the result, and then runs each further part once', async () => {
    submitRead.mockRejectedValue(LOST);
    outcomeFour.mockRejectedValueOnce(INCOMPLETE);
    jest.spyOn(placement, 'answerReading').mockResolvedValue({ index: 1, total: 1, done: true, item: null });
    await begin('/placement', { done: ['s1', 's2', ...PICKS.slice(1)] }, PATH);
    await read('s3');
    await settle();
    screen.getByText(/Your reading wasn't sent/);
    screen.getByRole('button', { name: 'Skip the test' });
    expect(outcomeFour).not.toHaveBeenCalled();

    submitRead.mockResolvedValue({ earlyExit: false });
    await tap('Try again');
    screen.getByLabelText('Part 2 of 4');
    await pick('Finish listening');
    await press('yes', 'radio');
    await tap('Finish reading');
    screen.getByLabelText('Part 4 of 4');
    fireEvent.changeText(screen.getByLabelText('Your writing'), ' I am Lan. ');
    await tap('Submit writing');
    expect(submitWriting.mock.calls).toEqual([['wr_mock_about_me', 'I am Lan.']]);
    screen.getByLabelText('Speaking A2');
  });

  it('has a sentence that was lost with a restart read before it asks for the result', async () => {
    await begin('/result', { done: ['s1', 's2', ...PICKS] }, PATH);
    screen.getByLabelText('Part 1 of 4');
    screen.getByText('Text of s3');
    expect(outcomeFour).not.toHaveBeenCalled();
  });

  it('asks for no result after a declined early exit and a restart until the form has shown what is missing', async () => {
    submitRead.mockResolvedValueOnce({ earlyExit: true }).mockRejectedValue(LOST);
    await begin('/placement', { done: ['s1'] });
    await read('s2');
    await tap('I was just nervous, let me continue');
    await read('s3');
    backLeadsTo('/mic');
    act(resetPlacementSession);
    form.mockRejectedValueOnce(LOST).mockResolvedValue({ ...FORM, done: ['s1', 's2'] });
    act(() => router.navigate('/result'));
    await settle();
    await tap('Try again');
    screen.getByText('Text of s3');
    expect(outcome).not.toHaveBeenCalled();
  });

  it('wakes no sentence after an early exit, whenever the app was closed', async () => {
    outcomeFour.mockRejectedValue(INCOMPLETE);
    await begin('/placement-exit', { done: ['s1'] }, { ...PATH, parts: ['read', 'writing'] });
    await tap('Start with the foundations');
    screen.getByLabelText('Your writing');
    act(() => router.replace('/mic'));
    act(resetPlacementSession);
    act(() => router.navigate('/placement'));
    await settle();
    screen.getByLabelText('Your writing');
  });

  it('leaves the next test no text that was sent, though the reply and then the app were lost', async () => {
    const path: PlacementPath = { ...PATH, parts: ['writing'] };
    submitWriting.mockRejectedValueOnce(LOST);
    outcomeFour.mockRejectedValueOnce(INCOMPLETE);
    await begin('/result', {}, path);
    fireEvent.changeText(screen.getByLabelText('Your writing'), 'I am Lan.');
    await tap('Submit writing');
    act(resetPlacementSession);
    const written = { ...path, writing: { ...path.writing, done: true } };
    jest.spyOn(placement, 'formFour').mockResolvedValue({ form: FORM, path: written });
    await comeAgain('/result');
    screen.getByLabelText('Speaking A2');
    expect(storage.keys().filter((key) => key.endsWith('.writing'))).toEqual([]);
  });

  it('applies the higher result of a second level, and stays until the gateway has it', async () => {
    const higher = { ...MOCK_OUTCOME_FOUNDATION, runId: 'second', change: 'higher', applied: false } as const;
    outcome.mockResolvedValue(higher);
    const apply = jest
      .spyOn(placement, 'apply')
      .mockRejectedValueOnce(new ServiceError('lane_busy'))
      .mockRejectedValue(LOST);
    await begin('/result');
    await tap('See my path');
    screen.getByText(/server is busy/);
    await tap('See my path');
    screen.getByText(/Couldn't move you up/);
    // This time only its answer is lost.
    jest
      .spyOn(placement, 'runs')
      .mockResolvedValueOnce(MOCK_RUNS.map((run) => ({ ...run, id: 'second', applied: true })));
    await tap('See my path');
    expect([here(), apply.mock.lastCall]).toEqual(['/foundation', ['second']]);
  });

  it('asks for the missing sentence when the result is opened after a restart', async () => {
    outcome.mockRejectedValueOnce(INCOMPLETE);
    await begin('/result', { done: ['s1', 's3'] });
    await read('s2');
    screen.getByLabelText('Speaking A2');
  });

  it.each([
    ['has seen the result and gone on', () => tap('See my path').then(() => backLeadsTo('/result'))],
    ['closed the app while it was on its way', () => act(resetPlacementSession)],
  ])('isn’t given again to a learner who %s, unless they choose another level', async (how, leave) => {
    outcome.mockResolvedValue(MOCK_OUTCOME_FOUNDATION);
    if (how.startsWith('closed')) outcome.mockReturnValueOnce(later<never>().promise);
    await begin('/placement', { done: ['s1', 's2'] });
    await read('s3');
    form.mockResolvedValue(FORM);
    await leave();
    await comeAgain('/placement');
    screen.getByLabelText('Listening A1');
    expect(form).toHaveBeenCalledTimes(1);

    storage.set(KEYS.selfReport, 3);
    await comeAgain('/placement');
    screen.getByText('Text of s1');
  });

  it('gives the gateway an enrolment that got lost before the result that belongs into it', async () => {
    const enrol = jest.spyOn(services.enrollment, 'upsert').mockRejectedValueOnce(LOST).mockRejectedValueOnce(LOST);
    await saveAnswer('enrolment', { target: 'en', selfReport: 2 });
    await begin('/placement', { done: ['s1', 's2'] });
    await read('s3');
    screen.getByLabelText('Speaking A2');
    const [, , last = Number.POSITIVE_INFINITY] = enrol.mock.invocationCallOrder;
    expect(last).toBeLessThan(outcome.mock.invocationCallOrder[0] ?? 0);
  });

  it('asks again for what the gateway has lost', async () => {
    outcome.mockRejectedValueOnce(INCOMPLETE).mockRejectedValueOnce(INCOMPLETE);
    await begin('/placement', { done: ['s1', 's2'] });
    await read('s3');
    await tap('Try again');
    await read('s3');
    screen.getByLabelText('Speaking A2');
  });

  it.each([
    ['at once', false],
    ['and says so when the learner has chosen another since', true],
  ])('goes on %s when the gateway has counted an answer whose reply was lost', async (_, isOffline) => {
    const path: PlacementPath = { ...PATH, parts: ['reading', 'writing'] };
    const alert = closeDialogs();
    outcomeFour.mockRejectedValueOnce(INCOMPLETE);
    const answerReading = jest.spyOn(placement, 'answerReading').mockReset().mockRejectedValue(LOST);
    await begin('/result', {}, path);
    const reading = { index: 1, total: 1, done: true, item: null };
    const formFour = jest.spyOn(placement, 'formFour').mockResolvedValue({ form: FORM, path: { ...path, reading } });
    if (isOffline) formFour.mockRejectedValueOnce(LOST);
    await press('yes', 'radio');
    await tap('Finish reading');
    if (isOffline) {
      await press('no', 'radio');
      await tap('Finish reading');
    }
    screen.getByLabelText('Your writing');
    expect([answerReading.mock.calls.length, alert.mock.calls.length]).toEqual([1, Number(isOffline)]);
  });
});

describe('skipping', () => {
  it.each([
    ['doesn’t load', {}, /Couldn't load the test/],
    ['has no sentences', { sentences: [] }, /Getting the test ready/],
  ])('is possible when the form %s, and the gateway doesn’t answer', async (trouble, changes, line) => {
    if (trouble === 'doesn’t load') form.mockRejectedValueOnce(LOST);
    skip.mockRejectedValue(LOST);
    await begin('/placement', changes);
    screen.getByText(line);
    await tap('Skip the test');
    screen.getByText('Main path');
    expect([skip.mock.calls, form.mock.calls.length]).toEqual([[['later'], ['later']], 1]);
    backLeadsTo('/mic');
  });

  it('is sent once, and opens nothing over a learner who has gone back', async () => {
    const heard = later<undefined>();
    skip.mockReturnValue(heard.promise);
    await begin('/placement');
    const button = screen.getByRole('button', { name: 'Skip the test' });
    act(() => {
      fireEvent.press(button);
      fireEvent.press(button);
    });
    backLeadsTo('/mic');
    await heard.arrive(undefined);
    expect([here(), skip.mock.calls.length]).toEqual(['/mic', 1]);
  });

  it.each([
    ['has answered something', () => {}],
    ['did so before a restart, while the form loads', () => resetPlacementSession()],
  ])('asks a learner who %s', async (_, restart) => {
    await begin('/placement');
    await read('s1');
    act(restart);
    form.mockReturnValueOnce(later<never>().promise);
    await comeAgain('/placement');
    await tap('Skip the test');
    await tap('Go on with the test');
    expect([here(), skip.mock.calls.length]).toEqual(['/placement', 0]);
    await tap('Skip the test');
    await tap('Skip the whole test');
    expect([here(), skip.mock.calls.length]).toEqual(['/placement-skipped', 1]);
  });

  it('lets no new run begin before a slow skip has arrived', async () => {
    const heard = later<undefined>();
    skip.mockReturnValue(heard.promise);
    await begin('/placement');
    await tap('Skip the test');
    // Nor does the learner wait for it.
    await pass(2000);
    await tap('Actually, take the test now');
    expect(form).toHaveBeenCalledTimes(1);
    await heard.arrive(undefined);
    screen.getByText('Text of s1');
  });

  it('puts a learner who can’t read into the foundations, unless they take the test after all', async () => {
    await begin('/placement', { testLevel: 3 });
    await read('s1');
    await tap("I can't read this sentence yet");
    await tap('Skip the whole test');
    screen.getByText('Survival level');
    await tap('Actually, take the test now');
    screen.getByText('Text of s1');
    expect([skip.mock.calls, storage.getBoolean(KEYS.placementSkipped)]).toEqual([[['cant_read']], undefined]);
  });
});

describe('a retake', () => {
  it('has a way on from a refused take, a lost one, a failed result and a failed move', async () => {
    const higher = { ...MOCK_OUTCOME_CORE, change: 'higher', applied: false } as const;
    submitRead.mockRejectedValueOnce(UNCLEAR).mockRejectedValueOnce(new ServiceError('maintenance'));
    outcome.mockRejectedValueOnce(LOST).mockResolvedValue(higher);
    jest
      .spyOn(placement, 'apply')
      .mockRejectedValueOnce(LOST)
      .mockResolvedValue({ ...higher, applied: true });
    await begin('/assessment/retake', { done: ['s1', 's2'] });
    await read('s3');
    await tap('Read again');
    await read('s3');
    expect(outcome).not.toHaveBeenCalled();
    await tap('Try again');
    screen.getByText(/Could not load/);
    await tap('Try again');
    screen.getByLabelText('Speaking: Not measured → A2');
    await tap('Move up');
    screen.getByText(/Couldn't move you up/);
    await tap('Move up');
    screen.getByText("You've moved up to the new level.");
    backLeadsTo('/today');
  });

  it('has a take recorded anew that the gateway refuses as often as it is sent', async () => {
    const unusable = new ServiceError('validation_error');
    submitRead.mockRejectedValueOnce(unusable).mockRejectedValueOnce(unusable);
    await begin('/assessment/retake', { done: ['s1', 's2'] });
    await read('s3');
    await tap('Try again');
    await tap('Read again');
    await read('s3');
    screen.getByRole('header', { name: 'This is your starting point' });
  });

  it('ends with an early exit, and runs what the gateway still needs', async () => {
    submitRead.mockRejectedValueOnce(UNCLEAR).mockResolvedValueOnce({ earlyExit: true });
    outcomeFour.mockRejectedValueOnce(INCOMPLETE);
    await begin('/assessment/retake', { testLevel: 3 }, { ...PATH, parts: ['read', 'answer', 'writing'] });
    await read('s1', 's2');
    await settle();
    await tap("I can't write yet");
    screen.getByRole('header', { name: 'This is your starting point' });
  });

  it('keeps what is written until it is sent', async () => {
    await begin('/assessment/retake', {}, { ...PATH, parts: ['writing'] });
    fireEvent.changeText(screen.getByLabelText('Your writing'), 'I am Lan.');
    backLeadsTo('/today');
    act(() => router.navigate('/assessment/retake'));
    await settle();
    screen.getByDisplayValue('I am Lan.');
    const isKept = () => storage.keys().some((key) => key.endsWith('.writing'));
    const ask = closeDialogs();
    await tap("I can't write yet");
    expect([ask.mock.calls.length, isKept()]).toEqual([1, true]);
    await tap('Submit writing');
    expect(isKept()).toBe(false);
  });

  it('goes on with the test that the gateway has now when it has closed the one at hand', async () => {
    submitRead.mockRejectedValueOnce(new ServiceError('not_found'));
    await begin('/assessment/retake');
    form.mockResolvedValue({ ...FORM, sentences: FORM.sentences.slice(2) });
    await read('s1', 's3');
    screen.getByRole('header', { name: 'This is your starting point' });
  });

  it('gets a new form after one that was left while it was scored', async () => {
    outcome.mockReturnValueOnce(later<never>().promise);
    await begin('/assessment/retake', { done: ['s1', 's2'] });
    await read('s3');
    backLeadsTo('/today');
    form.mockResolvedValue(FORM);
    act(() => router.navigate('/assessment/retake'));
    await settle();
    screen.getByText('Text of s1');
  });

  it.each(['Skip the test', 'Leave the test'])('goes on where the learner left it with "%s"', async (button) => {
    await begin('/assessment/retake');
    await read('s1');
    await tap(button);
    expect([here(), skip.mock.calls.length]).toEqual(['/today', 0]);
    act(() => router.navigate('/assessment/retake'));
    await settle();
    screen.getByText('Text of s2');
    expect(form).toHaveBeenCalledTimes(1);
  });

  it.each([
    [{ listening: 'A1', speaking: null }, { listening: null, speaking: 'A1' }, 'This is your starting point'],
    [{ listening: 'A1', speaking: 'A1' }, { listening: null, speaking: 'A1' }, 'You held your level'],
  ] as const)('compares %j with %j only where something was measured twice', async (before, now, title) => {
    const previous = { ...before, level: 1, vocabEst: null, at: null } as const;
    outcome.mockResolvedValue({ ...MOCK_OUTCOME_CORE, ...now, vocabEst: null, change: 'same', previous });
    await begin('/assessment/retake-result');
    screen.getByRole('header', { name: title });
  });
});
