const START = Date.parse('2027-01-01T08:00:00Z');
const MINUTE = 60_000;

/** A phone that is an hour behind, and has had one answer. Then its own clock jumps while the steady one stands. */
function afterJump(jumpMs: number) {
  jest.resetModules();
  const clock: typeof import('./gateway-clock') = require('./gateway-clock');
  const phone = jest.spyOn(Date, 'now').mockReturnValue(START - 60 * MINUTE);
  jest.spyOn(performance, 'now').mockReturnValue(500);
  const answer = (minutes: number) => clock.noteGatewayDate(new Date(START + minutes * MINUTE).toUTCString());
  answer(0);
  phone.mockReturnValue(START - 60 * MINUTE + jumpMs);
  return {
    answer,
    minutes: () => (clock.gatewayNow() - START) / MINUTE,
    /** The gateway says that so many minutes have passed, or stays silent. */
    comeBack: (told: number | null) => clock.catchUpGatewayClock(async () => void (told === null || answer(told))),
  };
}

afterEach(() => jest.restoreAllMocks());

it.each([
  ['slept', 10, 10, 10],
  ['slept, without a connection', 10, null, 10],
  ['was set forward', 90, 0, 0],
  ['was set back, without a connection', -90, null, 0],
])('knows the time after the phone %s', async (_, jump, told, minutes) => {
  const phone = afterJump(jump * MINUTE);
  expect(phone.minutes()).toBe(0);
  await phone.comeBack(told);
  await phone.comeBack(told);
  expect(phone.minutes()).toBe(minutes);
});

it('believes the phone only until the next answer', async () => {
  const phone = afterJump(90 * MINUTE);
  await phone.comeBack(null);
  phone.answer(1);
  expect(phone.minutes()).toBe(1);
});
