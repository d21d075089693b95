/**
 * Drives the gateway clock with two mocked clocks: the steady `performance.now()` and the phone's
 * own `Date.now()`. The tests let both pass together or make the phone's own one jump, feed in
 * Date headers as answers, and compare `minutes()` and `isSure()` with what ought to be believed.
 * Each phone loads the module afresh, because its readings live in module variables and would
 * otherwise leak from test to test.
 */
const START = Date.parse('2027-01-01T08:00:00Z');
const MINUTE = 60_000;

/** A phone whose own clock is an hour behind the gateway's. */
function startPhone() {
  jest.resetModules();
  const clock: typeof import('./gateway-clock') = require('./gateway-clock');
  let steady = 500;
  let own = START - 60 * MINUTE;
  jest.spyOn(performance, 'now').mockImplementation(() => steady);
  jest.spyOn(Date, 'now').mockImplementation(() => own);
  const pass = (ms: number) => {
    steady += ms;
    own += ms;
  };
  return {
    pass,
    /** It sleeps, or its clock is set: from here both look alike. */
    jump(minutes: number) {
      own += minutes * MINUTE;
    },
    /** The gateway says that so many minutes have passed since the start. */
    answer(minutes: number, wait = () => {}) {
      // Taken before `wait`, so that what happens in there falls between request and answer.
      const sentAt = clock.moment();
      wait();
      clock.noteGatewayDate(new Date(START + minutes * MINUTE).toUTCString(), sentAt);
    },
    minutes: () => (clock.gatewayNow() - START) / MINUTE,
    isSure: clock.isGatewayTimeSure,
  };
}

afterEach(() => jest.restoreAllMocks());

// Seven answers, as in the third case, put the limit at index floor(7 / 5) = 1 of the sorted upper
// bounds. Two answers said 0, so the limit is theirs and the five at 20 drop out. With the five of
// the last case it is index 1 too, which skips the single -20.
it.each([
  ['ahead, in the first answer', [20, 0]],
  ['ahead, in a later one', [0, 20]],
  ['ahead, in most', [0, 20, 20, 0, 20, 20, 20]],
  ['behind', [0, 0, 0, 0, -20]],
])('is not misled by a server whose clock is %s', (_, told) => {
  const phone = startPhone();
  for (const minutes of told) phone.answer(minutes);
  expect([phone.minutes(), phone.isSure()]).toEqual([0, true]);
});

it('follows a gateway whose clock has been set right', () => {
  const phone = startPhone();
  for (const minutes of [20, 20, 20, 0, 0, 0]) phone.answer(minutes);
  expect(phone.minutes()).toBe(0);
});

// The slow answer allows a start between -8.5 and 0.5 s, the quick one between -0.5 and 0.5 s. The
// higher lower bound wins: 8.5 s on the steady clock less 0.5 gives 8.
it('takes the date of a slow answer for a moment on its way', () => {
  const phone = startPhone();
  phone.answer(0, () => phone.pass(8000));
  phone.answer(8 / 60);
  expect(phone.minutes() * 60).toBeCloseTo(8);
});

// Offline, a forward jump is added in full, but one backwards counts as 0. The next answer then
// replaces the old readings instead of joining them.
it.each([
  ['slept', 10, 10, 10],
  ['had its clock set forward', 90, 90, 0],
  ['had its clock set back', -90, 0, 0],
])('is unsure of the time after a phone %s, until the gateway tells it', (_, jump, offline, told) => {
  const phone = startPhone();
  phone.answer(0);
  phone.answer(0);
  phone.jump(jump);
  expect([phone.minutes(), phone.isSure()]).toEqual([offline, false]);
  phone.answer(told);
  expect([phone.minutes(), phone.isSure()]).toEqual([told, true]);
});

// The lead changes by ten minutes during the request, so the answer is dropped and the doubt
// stays.
it('learns nothing from an answer that waited until the phone woke up', () => {
  const phone = startPhone();
  phone.answer(0);
  phone.answer(0, () => phone.jump(10));
  expect([phone.minutes(), phone.isSure()]).toEqual([10, false]);
});

it('goes by the phone until the first answer', () => {
  const phone = startPhone();
  phone.jump(5);
  expect([phone.minutes(), phone.isSure()]).toEqual([-55, true]);
});
