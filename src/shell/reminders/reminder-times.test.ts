/*
 * Checks the clock parsing and the calendar arithmetic with fixed dates, so no result depends on
 * the day of the run.
 */
import { dailyTimes, readClock, summaryTime } from './reminder-times';

const goal = { minutes: 60, doneMinutes: 10, spokeToday: false } as Parameters<typeof dailyTimes>[0];
const evening = { hour: 20, minute: 0 };
const days = (times: Date[]) => times.map((time) => `${time.getMonth() + 1}-${time.getDate()} ${time.getHours()}h`);

it.each([
  ['07:05', { hour: 7, minute: 5 }],
  ['7:05', { hour: 7, minute: 5 }],
  ['24:00', evening],
  ['12:60', evening],
  ['soon', evening],
])('reads the clock %s', (text, clock) => {
  expect(readClock(text)).toEqual(clock);
});

// The clocks go forward on 8 March 2026 in the time zone of the suite.
it('reminds at the same clock time for a week, also across the change to summer time', () => {
  // Seven calendar days from 5 March. Adding 24 hours each time would give 21h from 8 March on, as
  // that day has only 23 hours.
  const times = dailyTimes(goal, new Date(2026, 2, 5, 9), evening);
  expect(days(times)).toEqual(['3-5 20h', '3-6 20h', '3-7 20h', '3-8 20h', '3-9 20h', '3-10 20h', '3-11 20h']);
});

it.each([
  ['the goal is met', { ...goal, doneMinutes: 60 }, 9, 6],
  ['the learner spoke today', { ...goal, spokeToday: true }, 9, 6],
  ['the time has come', goal, 20, 6],
  ['there is no goal', { ...goal, minutes: null }, 9, 0],
])('leaves today out when %s', (_case, now, hour, count) => {
  // Only today drops out, 7 - 1 = 6, even at exactly 20:00, since a time must be later than now.
  // Without minutes no day is left.
  expect(dailyTimes(now, new Date(2026, 2, 5, hour), evening)).toHaveLength(count);
});

it.each([
  [new Date(2026, 2, 7, 12), '3-8 19h'],
  [new Date(2026, 2, 8, 18), '3-8 19h'],
  [new Date(2026, 2, 8, 19), '3-15 19h'],
])('sums the week up on the next Sunday evening after %s', (now, day) => {
  // Saturday is day 6, so (7 - 6) % 7 gives one day ahead. Sunday gives 0, and at 19:00 sharp a
  // week is added.
  expect(days([summaryTime(now)])).toEqual([day]);
});
